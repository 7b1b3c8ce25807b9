import { toast } from '@/platform/feedback'

const reported = new WeakSet<object>()

/** Tells the user of a failure and answers it, ready to be thrown. */
export function report(message: string, failure: unknown): unknown {
  toast(message)
  if (failure instanceof Error) reported.add(failure)
  return failure
}

/**
 * Whether the user knows of this failure, so that whoever does not handle it may let it end there. Texts and
 * numbers are the refusals of the request clients, which have shown their message.
 */
export const isReported = (failure: unknown) =>
  typeof failure === 'string' ||
  typeof failure === 'number' ||
  (failure instanceof Error && reported.has(failure))

/** For whoever goes on without what has failed: what the user was not told of is a mistake, and shows in the console. */
export function warnUnlessReported(failure: unknown) {
  if (!isReported(failure)) console.warn(failure)
}
