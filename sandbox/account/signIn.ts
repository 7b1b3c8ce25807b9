/*
 * Guards the server by token and offers two ways in: a code for a phone number, or a name and
 * password with a picture code. Both end in the same step, which files a new token under the user
 * name. On each request the guard turns the token back into an account and puts it in the context,
 * where later handlers find it. Codes live in memory and are used up as they are checked.
 */
import { randomInt, randomUUID } from 'node:crypto'
import { createNewcomer, permissionsOf, type Account } from '../accounts'
import { codePicture } from './codePicture'
import { tokens } from './tokens'
import { body, data, ok, refuse, type Call, type StandIn } from '../standIn'

/**
 * The upper bound is exclusive and zeros fill the front: with four digits, 37 becomes "0037".
 */
const newCode = (digits: number) => String(randomInt(10 ** digits)).padStart(digits, '0')

const tokenOf = (c: Call) => (c.req.header('Authorization') ?? '').replace(/^Bearer /, '')

/** Signing in and out, and the check of the token that guards every other call. */
export function signInCalls({ app, accounts, openPaths }: StandIn) {
  const phoneCodes = new Map<string, string>()
  const pictureCodes = new Map<string, string>()
  // Counted on, so that nobody gets the number and the traces of a closed account.
  let lastUserId = Math.max(...accounts.map(({ user }) => user.userId))

  const signIn = (account: Account) => {
    const token = randomUUID()
    // The name is stored rather than the account object, so a token still works when the accounts
    // have been created anew under the same names.
    tokens.set(token, account.user.userName)
    return token
  }

  // The last segment may stand for an id: "/a/b/12" is open if "/a/b/:id" was added.
  const isOpen = (path: string) => openPaths.has(path) || openPaths.has(path.replace(/[^/]*$/, ':id'))

  app.use('*', async (c, next) => {
    const userName = tokens.get(tokenOf(c))
    const account = accounts.find(({ user }) => user.userName === userName)
    // A valid token sets the account on open paths too. The token of a closed account finds nobody
    // and counts as expired.
    if (account) c.set('account', account)
    else if (!isOpen(c.req.path.replace('/prod-api', ''))) return refuse(c, '登录状态已过期', 401)
    await next()
  })

  for (const path of [
    '/common/auth/loginFast',
    '/common/auth/sendPhoneVerificationCode',
    '/login',
    '/captchaImage',
  ]) {
    openPaths.add(path)
  }

  app.get('/common/auth/sendPhoneVerificationCode', (c) => {
    const phone = c.req.query('phone') ?? ''
    if (!/^1[3-9]\d{9}$/.test(phone)) return refuse(c, '手机号格式不正确')
    const code = newCode(6)
    // A second request replaces the first code, so only the latest one works.
    phoneCodes.set(phone, code)
    console.log(`短信验证码 ${phone}: ${code}`)
    return ok(c)
  })

  app.post('/common/auth/loginFast', async (c) => {
    const { phone = '', code } = await body<{ phone: string; code: string }>(c)
    // Without the test for an empty code, a missing code would equal the missing entry of a phone
    // that never asked for one.
    if (!code || phoneCodes.get(phone) !== code) return refuse(c, '验证码错误')
    phoneCodes.delete(phone)
    let account = accounts.find(({ user }) => user.phonenumber === phone)
    if (!account) {
      // The new account gets a random password, so its owner comes back by phone code.
      account = createNewcomer(++lastUserId, phone)
      accounts.push(account)
    }
    return data(c, signIn(account))
  })

  app.get('/captchaImage', (c) => {
    const [uuid, code] = [randomUUID(), newCode(4)]
    pictureCodes.set(uuid, code)
    console.log(`图形验证码: ${code}`)
    return ok(c, { captchaEnabled: true, uuid, img: codePicture(code) })
  })

  app.post('/login', async (c) => {
    const form = await body<Record<'username' | 'password' | 'code' | 'uuid', string>>(c)
    const code = pictureCodes.get(form.uuid ?? '')
    // Removed before any check: a wrong code or password also uses up the picture, and the next
    // try needs a new one.
    pictureCodes.delete(form.uuid ?? '')
    if (!code) return refuse(c, '验证码已失效')
    if (code !== form.code) return refuse(c, '验证码错误')
    const account = accounts.find(({ user }) => user.userName === form.username)
    if (!account || account.password !== form.password) return refuse(c, '用户不存在/密码错误')
    return ok(c, { token: signIn(account) })
  })

  app.get('/getInfo', (c) => {
    const account = c.get('account')
    const { user, roles, userExtend } = account
    return ok(c, { user, roles, permissions: permissionsOf(account), userExtend })
  })

  app.post('/logout', (c) => {
    tokens.delete(tokenOf(c))
    return ok(c)
  })

  return { signIn }
}
