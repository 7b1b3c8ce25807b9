import { fileContent, type LocalFile } from './files'
import { previewImage, previewVideo } from './media'

const pictures = /^image\/|\.(png|jpe?g|gif|webp|bmp)$/i
const recordings = /^(video|audio)\/|\.(mp4|m4v|mov|webm|mp3|m4a|aac|wav)$/i

/**
 * Opens a document on the phone: pictures and recordings right here, a PDF beside the app where the browser shows
 * such, and everything else by handing it over as a download, from which the phone opens it with a fitting app.
 */
export async function openDocument({ path }: Pick<LocalFile, 'path'>): Promise<void> {
  const { name, type } = fileContent(path)
  const is = (kind: RegExp) => kind.test(type) || kind.test(name)
  if (is(pictures)) return previewImage([path])
  if (is(recordings)) return previewVideo(path)
  // Only a real PDF may open as a page: anything else could run in the app's name. The browser may also refuse the
  // new window, since the tap that asked for it lies before the download.
  if (type === 'application/pdf' && navigator.pdfViewerEnabled && window.open(path)) return
  const link = document.createElement('a')
  link.href = path
  link.download = name
  link.click()
}

/** Shows an address beside the app, which the page there can't reach; answers whether the phone has let it open. */
export function openWindow(url: string): boolean {
  const page = window.open(url)
  if (page) page.opener = null
  return Boolean(page)
}
