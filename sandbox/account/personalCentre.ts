import { body, data, ok, refuse, type StandIn } from '../standIn'

/** What the personal centre asks about the signed-in user, and the settings that it changes. */
export function personalCentreCalls(standIn: StandIn) {
  const { app, accounts } = standIn
  app.get('/web/register/recommendCode', (c) => {
    const { isRegister, userId } = c.get('account').userExtend
    if (isRegister === '0') return ok(c, { msg: '请认证个人资料' })
    if (isRegister !== '3') return ok(c, { msg: '正在审核中' })
    return data(c, `VM${String(userId).padStart(6, '0')}`)
  })

  app.put('/system/user/changeMessage', async (c) => {
    const { message } = await body<{ message: number }>(c)
    return message === 1 || message === 2 ? ok(c) : refuse(c, '参数错误')
  })

  // An account in business is closed by an administrator, one that never registered at once.
  app.post('/business/registermanage/logoffreason', (c) => {
    const account = c.get('account')
    if (!c.req.query('reason')) return refuse(c, '请填写注销原因')
    if (account.roles.length || account.userExtend.registerRoleId) return data(c, '2')
    accounts.splice(accounts.indexOf(account), 1)
    return data(c, '1')
  })
}
