import { config } from '@/settings'
import { fileContent } from '@/platform/files'
import { isOwnServer, tokenHeader } from './auth'
import { askIfExpired, expired } from './expiredLogin'
import { parseJson } from './json'
import { listable } from './path'
import { report } from './reported'
import { sendFile } from './sendFile'

/**
 * Stores one picked file and answers its public address in `msg`; a failure has been shown when it rejects.
 * The upload address knows the object storage and its credentials: the client holds none.
 */
export const ossUpload = (path: string, name: string, folder = 'app/'): Promise<{ msg: string }> =>
  askIfExpired(async () => {
    const form = new FormData()
    form.append('folder', folder)
    try {
      form.append('file', fileContent(path), name)
      const header = isOwnServer(config.uploadUrl) ? tokenHeader() : {}
      const { bytes } = await sendFile({ url: config.uploadUrl, form, header })
      const { url, code } = parseJson<{ url?: string; code?: number }>(new TextDecoder().decode(bytes), {})
      if (code === 401) throw expired
      if (!url) throw new Error('The upload address answered no address of the file')
      return { msg: listable(url) }
    } catch (failure) {
      throw failure === expired ? failure : report('上传失败，请重试', failure)
    }
  })
