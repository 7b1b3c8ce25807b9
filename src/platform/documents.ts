import { downloadFile, fileContent, type LocalFile } from './files'
import { previewImage, previewPdf, previewVideo } from './media'

const pictures = /^image\/|\.(png|jpe?g|gif|webp|bmp)$/i
const recordings = /^(video|audio)\/|\.(mp4|m4v|mov|webm|mp3|m4a|aac|wav)$/i
const pdf = /^application\/pdf|\.pdf$/i

/**
 * Opens a document on the phone: pictures, recordings and PDF files right here, and everything else by handing it over
 * as a download, from which the phone opens it with a fitting app.
 */
export async function openDocument({ path }: Pick<LocalFile, 'path'>): Promise<void> {
  const { name, type } = fileContent(path)
  const is = (kind: RegExp) => kind.test(type) || kind.test(name)
  if (is(pictures)) return previewImage([path])
  if (is(recordings)) return previewVideo(path)
  if (is(pdf)) return previewPdf(path)
  downloadFile(path)
}

/** Shows an address beside the app, which the page there can't reach; answers whether the phone has let it open. */
export function openWindow(url: string): boolean {
  const page = window.open(url)
  if (page) page.opener = null
  return Boolean(page)
}
