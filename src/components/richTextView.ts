import DOMPurify from 'dompurify'
import 'quill/dist/quill.core.css'
import Block, { BlockEmbed } from 'quill/blots/block.js'
import Quill, { Parchment } from 'quill/core.js'
import Blockquote from 'quill/formats/blockquote.js'
import Bold from 'quill/formats/bold.js'
import { ColorAttributor } from 'quill/formats/color.js'
import Header from 'quill/formats/header.js'
import Image from 'quill/formats/image.js'
import Indent from 'quill/formats/indent.js'
import Italic from 'quill/formats/italic.js'
import Link from 'quill/formats/link.js'
import List from 'quill/formats/list.js'
import Script from 'quill/formats/script.js'
import Strike from 'quill/formats/strike.js'
import Underline from 'quill/formats/underline.js'
import Clipboard from 'quill/modules/clipboard.js'

const { Scope, StyleAttributor } = Parchment

class Divider extends BlockEmbed {
  static override blotName = 'divider'
  static override tagName = 'HR'
}

// Readers put space around a paragraph, and none around a plain block: a line looks the same to all of them.
Block.tagName = 'DIV'

/** How far one step of indentation goes, here and in what is read. */
const indentWidth = 3

/** Pasted text and that of the server is sanitized against XSS. */
class CleaningClipboard extends Clipboard {
  protected override normalizeHTML(doc: Document) {
    super.normalizeHTML(doc)
    doc.body.innerHTML = DOMPurify.sanitize(doc.body.innerHTML)
    for (const block of doc.querySelectorAll<HTMLElement>('[style*="padding-left"]')) {
      const steps = Math.round(parseFloat(block.style.paddingLeft) / indentWidth)
      if (block.style.paddingLeft.endsWith('em') && steps)
        block.classList.add(`ql-indent-${Math.min(steps, 8)}`)
    }
  }
}

Quill.register(
  {
    'blots/block': Block,
    'modules/clipboard': CleaningClipboard,
    'formats/bold': Bold,
    'formats/italic': Italic,
    'formats/underline': Underline,
    'formats/strike': Strike,
    'formats/script': Script,
    'formats/header': Header,
    'formats/list': List,
    'formats/indent': Indent,
    'formats/blockquote': Blockquote,
    'formats/link': Link,
    'formats/image': Image,
    'formats/divider': Divider,
    'formats/color': new ColorAttributor('color', 'color', { scope: Scope.INLINE }),
    'formats/backgroundColor': new ColorAttributor('backgroundColor', 'background-color', {
      scope: Scope.INLINE,
    }),
    'formats/fontFamily': new StyleAttributor('fontFamily', 'font-family', { scope: Scope.INLINE }),
    'formats/fontSize': new StyleAttributor('fontSize', 'font-size', { scope: Scope.INLINE }),
    'formats/letterSpacing': new StyleAttributor('letterSpacing', 'letter-spacing', { scope: Scope.INLINE }),
    'formats/align': new StyleAttributor('align', 'text-align', { scope: Scope.BLOCK }),
    'formats/direction': new StyleAttributor('direction', 'direction', { scope: Scope.BLOCK }),
    'formats/lineHeight': new StyleAttributor('lineHeight', 'line-height', { scope: Scope.BLOCK }),
    'formats/marginTop': new StyleAttributor('marginTop', 'margin-top', { scope: Scope.BLOCK }),
    'formats/marginBottom': new StyleAttributor('marginBottom', 'margin-bottom', { scope: Scope.BLOCK }),
  },
  true,
)

const indentOf = (line: Element) => Number(/ql-indent-(\d)/.exec(line.className)?.[1] ?? 0)

const numbering = ['decimal', 'lower-alpha', 'lower-roman']

/** The editor keeps a list flat, with the depth and the kind at each item; everybody else expects lists in lists. */
function nestLists(flat: Element) {
  const nested = document.createDocumentFragment()
  const open: Element[] = []
  for (const item of [...flat.children] as HTMLElement[]) {
    const kind = item.dataset.list
    const tag = kind === 'ordered' ? 'OL' : 'UL'
    const depth = indentOf(item) + 1
    open.splice(depth)
    if (open[depth - 1]?.tagName !== tag) open.splice(depth - 1)
    while (open.length < depth) {
      const list = document.createElement(tag)
      list.style.listStyleType = tag === 'UL' ? 'disc' : numbering[open.length % 3]
      ;(open.at(-1) ?? nested).append(list)
      open.push(list)
    }
    if (kind === 'checked') item.style.listStyleType = '"☑ "'
    else if (kind === 'unchecked') item.style.listStyleType = '"☐ "'
    else delete item.dataset.list
    item.removeAttribute('class')
    open.at(-1)!.append(item)
  }
  flat.replaceWith(nested)
}

/** The editing view, which takes and gives HTML that looks the same wherever it is read. */
export class HtmlEditor extends Quill {
  constructor(host: HTMLElement, takePictures: (files: File[]) => unknown) {
    super(host, {
      placeholder: '开始输入...',
      modules: {
        // Pictures that are pasted or dropped in.
        uploader: {
          mimetypes: ['image/png', 'image/jpeg', 'image/gif', 'image/webp'],
          handler: (_range: unknown, files: File[]) => takePictures(files),
        },
      },
    })
  }

  /** Empty where nothing was written. */
  get html(): string {
    if (this.editor.isBlank()) return ''
    const copy = this.root.cloneNode(true) as HTMLElement
    for (const helper of copy.querySelectorAll('.ql-ui, .ql-cursor')) helper.remove()
    for (const list of copy.querySelectorAll('ol')) nestLists(list)
    for (const line of copy.querySelectorAll<HTMLElement>('[class*=ql-indent]')) {
      line.style.paddingLeft = `${indentOf(line) * indentWidth}em`
      line.removeAttribute('class')
    }
    const texts = document.createTreeWalker(copy, NodeFilter.SHOW_TEXT)
    while (texts.nextNode()) {
      // Of several spaces in a row, readers show one.
      const text = texts.currentNode as Text
      text.data = text.data.replaceAll('\t', '    ').replace(/ (?= )/g, '\u00a0')
    }
    return copy.innerHTML
  }

  /** Shows another text. Undoing does not lead back from it: the steps before belong to the text before. */
  set html(html: string) {
    this.setContents(this.clipboard.convert({ html, text: '' }))
    this.history.clear()
  }

  /** The formats in force at the cursor. */
  get formats(): Record<string, unknown> {
    const range = this.getSelection()
    return range ? this.getFormat(range) : {}
  }

  get hasPictureSelected(): boolean {
    const range = this.getSelection()
    const insert = range?.length === 1 && this.getContents(range.index, 1).ops[0]?.insert
    return typeof insert === 'object' && 'image' in insert
  }

  selectPicture(picture: HTMLImageElement) {
    const blot = Quill.find(picture)
    if (blot && !(blot instanceof Quill)) this.setSelection(this.getIndex(blot), 1, 'user')
  }

  insertPicture(address: string) {
    const { index } = this.getSelection(true)
    this.insertEmbed(index, 'image', address, 'user')
    this.formatText(index, 1, { width: '100%', height: 'auto', alt: '图像' }, 'user')
    this.setSelection(index + 1)
  }
}
