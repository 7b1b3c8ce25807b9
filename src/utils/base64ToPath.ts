import { keepFile } from '@/platform/files'

/** The path of a file that holds the content of a data address such as "data:application/pdf;base64,…". */
export async function base64ToPath(text: string): Promise<string> {
  const [head = '', content = ''] = text.split(',', 2)
  const type = head.replace(/^data:|;base64$/g, '')
  const bytes = Uint8Array.from(atob(content), (character) => character.charCodeAt(0))
  return keepFile(new Blob([bytes], { type }), `文件.${type.slice(type.indexOf('/') + 1)}`).path
}
