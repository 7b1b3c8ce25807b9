import { showConfirm } from '@/platform/feedback'
import { navigateTo } from '@/platform/navigation'
import { getToken } from './auth'

/** What a call fails with whose login the server knows no more. */
export const expired = '无效的会话，或者会话已过期，请重新登录。'

let isOpen = false
/** How often the question was answered: a call from before an answer does not ask again. */
let answers = 0

/**
 * Runs a call that somebody waits for. Where it fails because their login has expired, they are asked to sign in
 * again, once for all that they have started, and whatever the caller makes of the failure.
 */
export async function askIfExpired<Answer>(call: () => Promise<Answer>): Promise<Answer> {
  const token = getToken()
  const before = answers
  try {
    return await call()
  } catch (failure) {
    const isNew = !isOpen && answers === before
    // A visitor has no login to renew, and a late answer says nothing about a newer one.
    if (failure === expired && isNew && token && getToken() === token) void askToSignIn()
    throw failure
  }
}

async function askToSignIn() {
  isOpen = true
  try {
    const { confirm } = await showConfirm('登录状态已过期，您可以继续留在该页面，或者重新登录?')
    if (confirm) await navigateTo('/pages/login')
  } finally {
    isOpen = false
    answers++
  }
}
