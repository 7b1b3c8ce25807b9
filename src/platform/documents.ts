import { showConfirm, toast } from './feedback'
import { downloadFile, dropFile, fileContent, type LocalFile } from './files'
import { previewImage, previewPdf, previewVideo } from './media'

const pictures = /^image\/|\.(png|jpe?g|gif|webp|bmp)$/i
const recordings = /^(video|audio)\/|\.(mp4|m4v|mov|webm|mp3|m4a|aac|wav)$/i
const pdf = /^application\/pdf|\.pdf$/i

/**
 * Opens a document on the phone: pictures, recordings and PDF files right here, and everything else by handing it over
 * as a download, from which the phone opens it with a fitting app. The file goes with its viewer.
 */
export async function openDocument({ path }: Pick<LocalFile, 'path'>): Promise<void> {
  const { name, type } = fileContent(path)
  const is = (kind: RegExp) => kind.test(type) || kind.test(name)
  let viewer: { closed: Promise<unknown> } | undefined
  if (is(pictures)) viewer = await previewImage([path])
  else if (is(recordings)) viewer = await previewVideo(path)
  else if (is(pdf)) viewer = await previewPdf(path)
  else downloadFile(path)
  // A phone that saves the file may take a while over it.
  void Promise.resolve(viewer?.closed).then(() => setTimeout(() => dropFile(path), 60_000))
}

/**
 * Offers to show an address beside the app, which the page there can't reach. Phones open a window only on the very tap
 * that wants it.
 */
export async function offerWindow(url: string, failureText: string): Promise<void> {
  await showConfirm({
    content: '该文件需要在新窗口中打开',
    confirmText: '打开',
    onConfirm() {
      const page = window.open(url)
      if (page) page.opener = null
      else toast(failureText)
    },
  })
}
