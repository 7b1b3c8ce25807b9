import { errorCode } from './errorCode'
import { report } from './reported'

/** The answer, if it has succeeded. One without a code has not: its message is all it has to say. */
export async function successful<Answer extends { code?: number; msg?: string }>(request: Promise<Answer>) {
  const reply = await request
  if (reply.code !== 200) throw report(reply.msg || errorCode.default, new Error('The answer has no code'))
  return reply
}
