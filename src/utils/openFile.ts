import { offerWindow, openDocument } from '@/platform/documents'
import { whileBusy } from '@/platform/feedback'
import { keepFile, type LocalFile } from '@/platform/files'
import { download } from '@/platform/http'
import { isOwnServer } from './auth'
import { expired } from './expiredLogin'
import { isReported, report } from './reported'
import { documentOf } from './request'

/** The addresses of a record's files, which come joined with ",". */
export const fileAddresses = (files?: string | null) => (files ?? '').split(',').filter(Boolean)

/** The name under which a file was stored: what follows the last "/" of its address. */
export function fileName(address: string): string {
  const name = address.slice(address.lastIndexOf('/') + 1)
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

function webAddress(address: string): string | undefined {
  if (!URL.canParse(address, location.href)) return undefined
  const { protocol, href } = new URL(address, location.href)
  return protocol === 'https:' || protocol === 'http:' ? href : undefined
}

/** Without CORS headers another host's file can't be read by scripts, which looks like a missing network. */
const isClosedToScripts = (url: string, failure: unknown) =>
  navigator.onLine &&
  new URL(url).origin !== location.origin &&
  (failure as Error).message === 'Network Error'

/**
 * Never with the login: others have written the address, and it may name any call of the server. A document that needs
 * the login has an endpoint function.
 */
async function fetchFile(address: string): Promise<LocalFile> {
  const content = await download(address)
  if (isOwnServer(address) && content.type.startsWith('application/json'))
    documentOf(await content.arrayBuffer())
  return keepFile(content, fileName(new URL(address).pathname) || '文件')
}

const cannotOpen = '文件打开失败'

interface OpeningOptions {
  busyText?: string
  failureText?: string
  /** What follows a download that has failed, in place of the message. */
  onDownloadFailed?: () => unknown
}

/**
 * Downloads a file of the server or the object storage and opens it with the phone's document viewer. The busy text
 * ends however the download ends. No address, nothing happens.
 */
export async function openFile(
  address?: string | null,
  { busyText = '下载中', failureText = cannotOpen, onDownloadFailed }: OpeningOptions = {},
): Promise<void> {
  if (!address) return
  const url = webAddress(address)
  let file: LocalFile | undefined
  try {
    if (!url) throw new Error(`${address} is no web address`)
    file = await whileBusy(busyText, () => fetchFile(url))
    await openDocument(file)
  } catch (failure) {
    // The answer to a call without the login, which it needs, has told the user nothing.
    if (isReported(failure) && failure !== expired) throw failure
    if (url && isClosedToScripts(url, failure)) return offerWindow(url, failureText)
    if (!file && onDownloadFailed) return void onDownloadFailed()
    throw report(failureText, failure)
  }
}

/** The same without a word, for what lies beside a text: a document that does not open is left at that. */
export async function openFileQuietly(address: string): Promise<void> {
  const url = webAddress(address)
  if (!url) return
  try {
    await openDocument(await fetchFile(url))
  } catch (failure) {
    if (isClosedToScripts(url, failure)) return offerWindow(url, cannotOpen)
    console.warn(failure)
  }
}
