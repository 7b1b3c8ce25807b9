import { afterEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref, type App, type Component } from 'vue'
import ComFormFileUploader from '@/components/ComFormFileUploader.vue'
import FileUpload from '@/components/FileUpload.vue'
import RichTextEditor from '@/components/RichTextEditor.vue'
import Uploadfile from '@/components/Uploadfile.vue'
import * as feedback from '@/platform/feedback'
import { keepFile } from '@/platform/files'
import * as media from '@/platform/media'
import * as permissions from '@/platform/permissions'
import * as storage from '@/utils/ossUpload'

let app: App | undefined
afterEach(() => app?.unmount())

const settle = () => new Promise((resolve) => setTimeout(resolve, 5))

/** A form that holds one field; `value` is what the form holds. */
function formWith(field: Component, start: unknown, props: Record<string, unknown> = {}) {
  const value = ref(start)
  const host = document.createElement('div')
  document.body.append(host)
  app = createApp(() =>
    h(field, {
      modelValue: value.value,
      'onUpdate:modelValue': (now: unknown) => void (value.value = now),
      ...props,
    }),
  )
  app.config.errorHandler = () => {}
  app.mount(host)
  const tap = async (label: string) => {
    const buttons = [...host.querySelectorAll('button')]
    buttons.find((one) => one.getAttribute('aria-label') === label || one.textContent === label)!.click()
    await settle()
  }
  return { value, host, tap }
}

const picks = (...names: string[]) => names.map((name) => keepFile(new Blob([name]), name))

function uploads() {
  const waiting: { name: string; end(works?: boolean): Promise<unknown> }[] = []
  vi.spyOn(storage, 'ossUpload').mockImplementation(
    (_path, name) =>
      new Promise((resolve, reject) => {
        const end = (works = true) => (
          works ? resolve({ msg: `https://oss/${name}` }) : reject(new Error()),
          settle()
        )
        waiting.push({ name, end })
      }),
  )
  return waiting
}

test('files are stored in order; a failure keeps those before it and what the form has set meanwhile', async () => {
  const pick = vi.spyOn(media, 'pickFiles').mockResolvedValue(picks('a.png', 'b.pdf', 'c.png'))
  const ended = vi.fn()
  vi.spyOn(feedback, 'showBusy').mockReturnValue(ended)
  const waiting = uploads()
  const { value, host, tap } = formWith(FileUpload, 'https://oss/old.png')

  await tap('添加文件')
  expect(pick).toHaveBeenCalledWith(4)
  value.value = ['https://oss/1.png', { name: '2.pdf', url: 'https://oss/2.pdf' }]
  await waiting[0]!.end()
  await waiting[1]!.end()
  expect(value.value).toHaveLength(2)
  await waiting[2]!.end(false)
  expect(value.value).toBe('https://oss/1.png,https://oss/2.pdf,https://oss/a.png,https://oss/b.pdf')

  for (const name of ['1.png', '2.pdf', 'a.png', 'b.pdf']) await tap(`删除 ${name}`)
  expect(value.value).toBe('')
  expect(host.querySelectorAll('img')).toHaveLength(0)
})

test('a full field offers no further file, and a read-only one changes nothing', async () => {
  const { host } = formWith(FileUpload, 'https://oss/a.png,https://oss/b.pdf', { limit: 2 })
  const labels = () => [...host.querySelectorAll('button')].map((one) => one.getAttribute('aria-label'))
  expect(labels()).toEqual(['a.png', '删除 a.png', 'b.pdf', '删除 b.pdf'])
  app!.unmount()
  formWith(FileUpload, 'https://oss/a.png', { readonly: true })
  expect(
    [...document.querySelectorAll('.file-tiles button')].map((one) => one.getAttribute('aria-label')),
  ).toEqual(['a.png'])
})

test('a document replaces the one before, unless the phone refuses to let the app read it', async () => {
  const select = vi.fn()
  const waiting = uploads()
  const { value, host, tap } = formWith(Uploadfile, null, { onSelect: select })
  vi.spyOn(media, 'pickFiles').mockImplementation(async () => picks('图纸.dwg'))
  await tap('浏览文件')
  await waiting[0]!.end()
  expect([value.value, host.querySelector('.file-links')!.textContent]).toEqual([
    'https://oss/图纸.dwg',
    '图纸.dwg',
  ])
  expect(select.mock.calls).toEqual([['https://oss/图纸.dwg']])

  const ask = vi.spyOn(feedback, 'showConfirm').mockResolvedValue({ confirm: true })
  const settings = vi.spyOn(permissions, 'openAppSettings').mockReturnValue()
  vi.spyOn(Blob.prototype, 'arrayBuffer').mockRejectedValue(new DOMException('', 'NotReadableError'))
  await tap('浏览文件')
  expect(ask.mock.calls[0]![0]).toMatchObject({ title: '需要文件访问权限', confirmText: '去授权' })
  expect([settings.mock.calls.length, waiting.length]).toEqual([1, 1])
})

test('a row of pictures tells its owner what was picked and removed', async () => {
  const [one, two] = picks('1.jpg', '2.jpg')
  vi.spyOn(media, 'pickImages').mockResolvedValue([one!, two!])
  const selectFile = vi.fn()
  const { tap } = formWith(ComFormFileUploader, undefined, { id: 'imgs', onSelectFile: selectFile })
  await tap('添加文件')
  await tap('删除 1.jpg')
  expect(selectFile.mock.calls).toEqual([
    [{ id: 'imgs', tempFilePaths: [one!.path, two!.path], action: 'add' }],
    [{ id: 'imgs', tempFilePath: one!.path, action: 'del' }],
  ])
})

test('the editor shows what the form sets, at any time, and hands over what is written', async () => {
  const { value, host, tap } = formWith(RichTextEditor, null)
  await vi.waitUntil(() => host.querySelector('.ql-editor'), { timeout: 20_000 })
  value.value = '<p>今日</p>'
  await nextTick()
  expect(host.querySelector('.ql-editor')!.textContent).toBe('今日')
  expect(value.value).toBe('<p>今日</p>')
  await tap('居中')
  expect(value.value).toBe('<div style="text-align: center;">今日</div>')
  value.value = ''
  await nextTick()
  expect(host.querySelector('.ql-editor')!.textContent).toBe('')
})
