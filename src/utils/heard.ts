import { navigation } from '@/platform/navigation'

/** Answers a check of whether the user is still on the screen that shows now. */
export function stillHere() {
  const screen = navigation.top.value
  return () => navigation.top.value === screen
}

let isHeard = () => true

/**
 * Looks up what only one screen needs: once the user has left it, a refusal shows no message. That goes for the
 * requests which start at once, not for those that wait for another's answer.
 */
export function heardWhile<Answer>(isHere: () => boolean, lookUp: () => Answer): Answer {
  const outer = isHeard
  isHeard = isHere
  try {
    return lookUp()
  } finally {
    isHeard = outer
  }
}

/** For a request that starts now: a check of whether its refusal shows. */
export const listener = () => isHeard
