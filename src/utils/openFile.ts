import { openDocument } from '@/platform/documents'
import { whileBusy } from '@/platform/feedback'
import { keepFile, type LocalFile } from '@/platform/files'
import { download } from '@/platform/http'
import { isOwnServer, tokenHeader } from './auth'
import { isReported, report } from './reported'
import { documentOf, expired } from './request'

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
  const { protocol, href } = new URL(address, location.href)
  return protocol === 'https:' || protocol === 'http:' ? href : undefined
}

async function fetchFile(address: string): Promise<LocalFile> {
  const isOwn = isOwnServer(address)
  const content = await download(address, isOwn ? tokenHeader() : {})
  if (isOwn && content.type.startsWith('application/json')) documentOf(await content.arrayBuffer())
  return keepFile(content, fileName(new URL(address).pathname) || '文件')
}

/**
 * Downloads a file of the server or the object storage and opens it with the phone's document viewer. The busy text
 * ends however the download ends. No address, nothing happens.
 */
export async function openFile(address?: string | null): Promise<void> {
  if (!address) return
  try {
    const url = webAddress(address)
    if (!url) throw new Error(`${address} is no web address`)
    await openDocument(await whileBusy('下载中', () => fetchFile(url)))
  } catch (failure) {
    // The server's refusal has been shown, unless it is that of an expired login.
    if (isReported(failure) && failure !== expired) throw failure
    throw report('文件打开失败', failure)
  }
}
