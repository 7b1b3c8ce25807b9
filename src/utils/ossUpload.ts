import { config } from '@/settings'
import { fileContent } from '@/platform/files'
import { http } from '@/platform/http'
import { isOwnServer, tokenHeader } from './auth'
import { parseJson } from './json'
import { report } from './reported'

/**
 * Stores one picked file and answers its public address in `msg`; a failure has been shown when it rejects.
 * The upload address knows the object storage and its credentials: the client holds none.
 */
export async function ossUpload(path: string, name: string, folder = 'app/'): Promise<{ msg: string }> {
  const form = new FormData()
  form.append('folder', folder)
  form.append('file', fileContent(path), name)
  try {
    const { bytes } = await http({
      url: config.uploadUrl,
      method: 'post',
      data: form,
      header: isOwnServer(config.uploadUrl) ? tokenHeader() : {},
      timeout: 60_000,
    })
    const { url } = parseJson<{ url?: string }>(new TextDecoder().decode(bytes), {})
    if (!url) throw new Error('The upload address answered no address of the file')
    return { msg: url }
  } catch (failure) {
    throw report('上传失败，请重试', failure)
  }
}
