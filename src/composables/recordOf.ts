import { toast } from '@/platform/feedback'
import { stillHere } from '@/utils/heard'

/** What a load ends with when its record is gone. The user has read so: nobody else needs to hear of it. */
export const gone = 'gone'

/**
 * The record in an answer: `const order = await recordOf(getOporder(id))`. Nothing comes for one that is gone: the user
 * is told, unless they have left, and what needs the record goes no further. Not for look-ups which may well find
 * nothing.
 */
export async function recordOf<Value>(answer: Promise<{ data: Value }>): Promise<NonNullable<Value>> {
  const isHere = stillHere()
  const { data } = await answer
  if (data != null) return data
  if (isHere()) toast('记录已不存在')
  throw gone
}
