import { report } from './reported'

/** The answer to an upload, if it says in this member where the file is now. Otherwise nothing was stored. */
export async function stored<Answer extends object>(upload: Promise<Answer>, address: keyof Answer) {
  const answer = await upload
  if (!answer[address]) throw report('上传失败，请重试', new Error('The answer names no stored file'))
  return answer
}
