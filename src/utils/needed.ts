import { errorCode } from './errorCode'
import { report } from './reported'

/**
 * What an answer must hold for the user to decide by it, such as the rows of a list: `needed((await listFee()).rows)`.
 * Without them the look-up has failed, and none were found only where they are empty.
 */
export function needed<Value>(value: Value): NonNullable<Value> {
  if (value == null) throw report(errorCode.default, new Error('The answer is not complete'))
  return value
}
