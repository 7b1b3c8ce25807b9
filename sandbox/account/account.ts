/*
 * Registers calls that read and change the account found by the token check: profile, password,
 * avatar, address and registration. Handlers alter that account object in place, so later requests
 * see the change as long as it lives in memory. Registration forms go into a map local to this set
 * of calls, and the calls that show a registration read it back. The calls rely on the token check
 * being registered before them, since they take the account from the request context without
 * testing for it.
 */
import { isStaff, type Account } from '../accounts'
import { departmentOf, projectGroupOf, regionOf } from '../departments'
import { roleNameOf } from '../reports/evaluations'
import { keepPicture } from '../files'
import { ownRecords } from '../partners/ownRecords'
import { body, data, ok, personOf, refuse, type StandIn } from '../standIn'

/**
 * The position in the list gives the id, from 301 for 上海 to 312 for 武汉, so a new city belongs at
 * the end.
 */
const cities = '上海 苏州 杭州 南京 宁波 合肥 北京 天津 广州 深圳 成都 武汉'
  .split(' ')
  .map((name, index) => ({ deptId: 301 + index, parentId: 300, deptName: `${name}市` }))

/** The signed-in user's own data. */
export function accountCalls(standIn: StandIn) {
  const { app, openPaths } = standIn
  // A project group wins over a region, which counts only for accounts without a group.
  const ownDepartment = (account: Account) => departmentOf(projectGroupOf(account) ?? regionOf(account))
  app.get('/system/user/', (c) => {
    const account = c.get('account')
    const dept = ownDepartment(account)
    return ok(c, { data: account.user, depts: dept ? [{ id: dept.deptId }] : [] })
  })
  app.get('/system/user/profile', (c) => {
    const account = c.get('account')
    const dept = ownDepartment(account)
    // Spread into a new object, so that the added time and department do not end up on the account
    // itself.
    const user = { ...account.user, createTime: '2026-03-02 09:00:00', dept }
    return ok(c, { data: user, roleGroup: roleNameOf(account), postGroup: dept && roleNameOf(account) })
  })
  app.get('/system/user/getUserInfoByUserId/:userId', (c) => {
    // Anyone who is not staff gets the same refusal as for an unknown id.
    const person = isStaff(c.get('account')) && personOf(standIn, c.req.param('userId'))
    return person ? data(c, person.user) : refuse(c, '用户不存在')
  })
  app.get('/system/user/profile/userExtend', (c) => data(c, c.get('account').userExtend))
  app.get('/common/auth/getUserExtend', (c) => data(c, c.get('account').userExtend))

  app.put('/system/user/profile/updatePwd', (c) => {
    const account = c.get('account')
    const { oldPassword, newPassword } = c.req.query()
    if (oldPassword !== account.password) return refuse(c, '修改密码失败，旧密码错误')
    if (!newPassword || newPassword === oldPassword) return refuse(c, '新密码不能与旧密码相同')
    // The next password sign-in compares with this value; tokens already given out stay valid.
    account.password = newPassword
    return ok(c)
  })

  app.post('/system/user/profile/avatar', async (c) => {
    const { avatarfile } = await c.req.parseBody()
    if (!(avatarfile instanceof File)) return refuse(c, '上传图片异常，请联系管理员')
    const imgUrl = await keepPicture(avatarfile)
    c.get('account').user.avatar = imgUrl
    return ok(c, { imgUrl })
  })

  app.post('/common/public/updateAddress', async (c) => {
    const { address = '' } = await body<{ address: string }>(c)
    // A request without an address stores an empty one.
    c.get('account').userExtend.address = address
    return ok(c)
  })

  // Callers may have no account here, so the handler must not read one.
  openPaths.add('/common/public/allCitys')
  app.get('/common/public/allCitys', (c) => data(c, cities))

  /** What the older registration keeps: by user, what they have told. */
  const told = new Map<number, object>()
  const kinds = {
    customer: { role: 'customer', registerRoleId: 7, name: 'customerName', phone: 'contactsPhone' },
    worker: { role: 'common_worker', registerRoleId: 12, name: 'workerName', phone: 'phone' },
    supplier: { role: 'supplier_max', registerRoleId: 9, name: 'supplierName', phone: 'contactsPhone' },
    service: { role: 'service', registerRoleId: 8, name: 'serviceName', phone: 'contactsPhone' },
  }
  for (const [kind, { role, registerRoleId, name, phone }] of Object.entries(kinds)) {
    app.post(`/personalcenter/register/${kind}`, async (c) => {
      const { roles, user, userExtend } = c.get('account')
      const form = await body<Record<string, unknown>>(c)
      // An account without roles may register as any kind, one with roles only as a kind whose
      // role it holds.
      if (roles.length && !roles.includes(role)) return refuse(c, '您已注册为其他类型的用户')
      if (!form[name] || !/^1[3-9]\d{9}$/.test(String(form[phone]))) return refuse(c, '名称或联系电话不正确')
      const chosen = String(form.deptIds ?? '').split(',')
      // Ids "305,302" give "苏州市,宁波市": the order is that of the city list, and unknown ids drop
      // out.
      const city = cities.filter(({ deptId }) => chosen.includes(String(deptId)))
      told.set(user.userId, { ...form, city: city.map(({ deptName }) => deptName).join() })
      // A finished registration keeps its state and role id; the form stored above is replaced all
      // the same.
      if (userExtend.isRegister !== '3') {
        Object.assign(userExtend, { isRegister: kind === 'customer' ? '1' : '2', registerRoleId })
      }
      return ok(c)
    })
  }
  for (const [kind, ownRecord] of Object.entries(ownRecords(standIn))) {
    app.get(`/personalcenter/register/get${kind}RegisterInfo`, (c) => {
      const { user, userExtend } = c.get('account')
      const { nickName, phonenumber } = user
      const registered =
        kind === 'Worker'
          ? { workerName: nickName, phone: phonenumber }
          : { contactsName: nickName, contactsPhone: phonenumber }
      // What the user sent in this run wins over the existing record; without either, a registered
      // account shows its own name and phone, and others an empty object.
      const known = told.get(user.userId) ?? ownRecord(c.get('account'))
      return data(c, known ?? (userExtend.registerRoleId ? registered : {}))
    })
  }
}
