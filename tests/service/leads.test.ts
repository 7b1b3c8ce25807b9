/*
 * Follows a lead from its entry by customer service, typed in or taken from the pool, through a
 * visit to the project group that gives feedback on it. Most tests work on the screen and compare
 * the changes it sent; the one on handing over calls the server as several accounts to check who
 * may see and write what. Popups repeat the labels of the list beneath them, so many steps go
 * through tapLast, which takes the last match. The tests at the end guard the areas of a customer,
 * which must survive an edit that does not touch them.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/** The list's filters have the same labels as the popup over it. */
async function tapLast(screen: Screen, label: string) {
  // Compares the whole trimmed text, so "提交" does not match a longer label. The last match counts
  // because the popup comes after the list in the document; with no match the click throws.
  const found = screen.all('button, [role=button]').filter(({ textContent }) => textContent!.trim() === label)
  found.at(-1)!.click()
  await screen.settled()
}

test('a lead is typed in with its areas, whose names are waited for', async () => {
  // Makes the city list fail until it is set to false, so that one screen shows both the refused
  // and the successful submission.
  let fails = true
  const screen = await openScreen('/design/potential/kf', {
    as: 'customer_service',
    answer: ({ url }) =>
      url === '/system/city/list' && fails ? Response.json({ code: 500, msg: '服务器忙' }) : undefined,
  })
  await screen.tap('新增')
  await tapLast(screen, '信息来源')
  await screen.tap('自行录入')
  await screen.tap('确认')
  await tapLast(screen, '业务城市')
  await screen.tap('展开华东大区')
  // Hangzhou is tapped before Shanghai, yet the ids are expected as 301,303 and the names in the
  // same order, so the order of tapping does not show in the result.
  await screen.tap('杭州')
  await screen.tap('上海')
  await screen.tap('确认')
  await tapLast(screen, '提交')
  expect(screen.text()).toContain('公司名称不能为空')

  const popup = screen.all('.step-popup--bottom').at(-1)!
  const values = ['杭州湖畔餐饮有限公司', '许明', '13900001111']
  // Finds the inputs by position in the popup: company, contact and phone, in the order of the
  // values above. A new input placed before them would shift all three.
  const inputs = [...popup.querySelectorAll<HTMLInputElement>('input[placeholder="请输入"]')]
  values.forEach((value, index) => {
    inputs[index]!.value = value
    // Setting a value by script fires no event, so the form learns of the text only through this
    // one.
    inputs[index]!.dispatchEvent(new Event('input', { bubbles: true }))
  })
  await tapLast(screen, '提交')
  // The form is complete now, but the names of the cities cannot be loaded, so nothing may be
  // saved without them.
  expect(screen.changes()).toHaveLength(0)
  fails = false
  await tapLast(screen, '提交')
  // The whole body is compared, so a field added to the form has to be added here too.
  expect(screen.changes()).toEqual([
    {
      url: '/business/potentialResourceKf',
      body: {
        source: '1',
        depts: [301, 303],
        cityId: '301,303',
        cityName: '上海,杭州',
        companyName: values[0],
        contactsName: values[1],
        contactsPhone: values[2],
      },
    },
  ])
  expect(screen.all('article')[0]!.textContent).toContain('杭州湖畔餐饮有限公司')
})

test('a lead from the pool takes over what the pool knows', async () => {
  const screen = await openScreen('/design/potential/kf', { as: 'customer_service' })
  await screen.tap('新增')
  await tapLast(screen, '信息来源')
  await screen.tap('资源库')
  await screen.tap('确认')
  await screen.tap('选择')
  await tapLast(screen, '提交')
  // The default keeps the destructuring from throwing when nothing was sent; the assertion below
  // then fails with a readable difference.
  const [{ body } = { body: {} }] = screen.changes()
  expect(body).toMatchObject({ source: '0', rid: 2, companyName: '苏州启明科技有限公司', city: '苏州' })
  // The pool entry is referred to by rid, so its resourceId must not travel along with the new
  // lead.
  expect(body).not.toHaveProperty('resourceId')
})

test('a lead from the pool is of the city that is chosen for it, also to whoever visits it', async () => {
  const screen = await openScreen('/design/potential/kf', { as: 'customer_service' })
  await screen.tap('新增')
  await tapLast(screen, '信息来源')
  for (const step of ['资源库', '确认', '选择']) await screen.tap(step)
  // The list's filter has a field with this label too, so the last one is taken, which belongs to
  // the popup.
  const fields = screen.all('.van-field').filter(({ textContent }) => textContent.includes('业务城市'))
  fields.at(-1)!.click()
  await screen.settled()
  // The entry brings Suzhou with it, so tapping that city takes it away and tapping Hangzhou puts
  // the other in its place. City, id and name must all follow the choice.
  for (const step of ['展开华东大区', '苏州', '杭州', '确认']) await screen.tap(step)
  await tapLast(screen, '提交')
  expect(screen.changes()).toMatchObject([{ body: { city: '杭州', cityId: '303', cityName: '杭州' } }])
  expect(screen.all('article')[0]!.textContent).toContain('业务城市：杭州')
  await screen.tap('添加拜访')
  // The city is encoded in the address, so it is decoded before the comparison. Suzhou here would
  // mean that the groups of the pool's city were asked for.
  expect(decodeURIComponent(screen.requests.at(-1)!.url)).toMatch(/getAllXmzUserList\/杭州$/)
})

test('the pool opens as it was left, and afresh once an entry was taken', async () => {
  const screen = await openScreen('/design/potential/kf', { as: 'customer_service' })
  // Reads the phone filter from the latest pool request. It gives null when the parameter is
  // missing and an empty text when it is blank, which is why the last check accepts any falsy
  // value.
  const askedFor = () => {
    const { url } = screen.requests.filter((one) => one.url.includes('list_select')).at(-1)!
    return new URLSearchParams(url.split('?')[1]).get('loginPhone')
  }
  async function openPool() {
    await tapLast(screen, '信息来源')
    await screen.tap('资源库')
    await screen.tap('确认')
  }
  await screen.tap('新增')
  await openPool()
  await screen.fill('登录手机号', '139')
  // Closes the pool without taking an entry, which is the case in which the filter 139 has to be
  // kept.
  screen.all('.tall-popup [aria-label="关闭"]')[0]!.click()
  await screen.settled()
  await openPool()
  expect(askedFor()).toBe('139')
  await tapLast(screen, '重置')
  // Sets a new filter and then takes an entry; this time the filter must be gone when the pool
  // opens again.
  await screen.fill('登录手机号', '1')
  await screen.tap('选择')
  await openPool()
  expect(askedFor()).toBeFalsy()
})

test('a visit is noted with its lead, and handed to the first group of its city', async () => {
  const screen = await openScreen('/design/potential/kf', { as: 'customer_service' })
  await screen.tap('添加拜访')
  await screen.fill('拜访信息', '想看样板间')
  // No group is picked by hand here, so the user id expected below is one that the form chose
  // itself.
  await screen.tap('分配')
  await tapLast(screen, '提交')
  expect(screen.sentTo('/business/potentialResourceKf/addVisit')).toMatchObject([
    { resourceId: 2, remark: '想看样板间', xmzShow: true, xmzUserId: 108 },
  ])
})

test('a visit hands a lead to a project group, which says what it is worth', async () => {
  const call = startServer()
  const leads = '/business/potentialResourceKf'
  // Without a city the address ends in a slash and brings the groups of all cities; with cities it
  // is narrowed to theirs, and "上海市" has to match the groups of "上海".
  const { data: groups } = await call('customer_service', `GET ${leads}/getAllXmzUserList/`)
  expect(groups.length).toBeGreaterThan(3)
  expect(await call.rows('project', `${leads}/list`)).toEqual([])
  await expect(call('project', `POST ${leads}`, { companyName: '新公司' })).rejects.toThrow('没有权限')
  const { data: near } = await call(
    'customer_service',
    `GET ${leads}/getAllXmzUserList/${encodeURIComponent('上海市,杭州')}`,
  )
  expect(near.map(({ deptName }: { deptName: string }) => deptName)).toEqual([
    '上海浦东项目组',
    '上海浦西项目组',
    '杭州项目组',
  ])
  // The city id goes in as the text "303" and has to come back as the number 303, which
  // toMatchObject does not treat as equal.
  const { data: resourceId } = await call('customer_service', `POST ${leads}`, { source: '1', cityId: '303' })
  const visit = { resourceId, visitTime: '2026-12-25', remark: '想看样板间', xmzUserId: groups[0].userId }
  await call('customer_service', `POST ${leads}/addVisit`, visit)
  // Notes the visit again, now with xmzShow; the lead must then stand first in the project's list.
  await call('customer_service', `POST ${leads}/addVisit`, { ...visit, xmzShow: true })

  const effective = '/business/effectivePotential'
  const { rows } = await call('project', `GET ${effective}/list_xmz`)
  expect(rows).toHaveLength(4)
  // The city list has numbers for ids.
  expect(rows[0]).toMatchObject({
    potentialRecord: '想看样板间',
    potentialResourceKf: { resourceId, cityId: 303 },
  })
  // Customer service may read this lead but not write the feedback, and another account may not
  // even read it. Both get the same answer as for a record that does not exist.
  await expect(call('customer_service', `PUT ${effective}/feedback`, rows[0])).rejects.toThrow('记录不存在')
  await expect(call('region', `GET ${effective}/${rows[0].effectiveId}`)).rejects.toThrow('记录不存在')
  // The feedback comes after the spread so that it replaces the values in the row.
  await call('project', `PUT ${effective}/feedback`, { ...rows[0], isEffective: '1', xmzFeedback: '已联系' })
  const { data } = await call('customer_service', `GET ${effective}/${rows[0].effectiveId}`)
  expect(data).toMatchObject({ isEffective: '1', xmzFeedback: '已联系' })
})

test('each side writes its own part of an effective lead', async () => {
  const project = await openScreen('/design/potential/xmzEffectivePotential', { as: 'project' })
  // The s flag lets the dots run across line breaks in the page's text.
  expect(project.text()).toMatch(/待反馈.*有效.*无效/s)
  expect(project.text()).not.toContain('删除')
  await project.tap('订单记录')
  // Submits before a choice is made, and the refusal must not show up among the changes checked
  // below.
  await project.tap('提交')
  expect(project.text()).toContain('请选择是否有效')
  await project.tap('有效')
  await project.fill('项目组反馈', '下周看现场')
  await project.tap('提交')
  expect(project.changes()).toMatchObject([
    {
      url: '/business/effectivePotential/feedback',
      body: { effectiveId: 1, isEffective: '1', xmzFeedback: '下周看现场' },
    },
  ])

  // Opens a second screen as the other side, which may delete the lead but is not asked for
  // feedback here.
  const service = await openScreen('/design/potential/kfEffectivePotential', { as: 'customer_service' })
  await service.tap('删除')
  await service.tap('确定')
  expect(service.changes()).toEqual([{ url: '/business/effectivePotential/1', body: '' }])
  expect(service.all('article')).toHaveLength(2)
})

test('areas that the tree does not know, or has not brought, stay with their customer', async () => {
  const screen = await openScreen('/design/potential/kfCustomerInfo', {
    as: 'customer_service',
    // Fails the tree of cities and gives the customer an area, 999, with only one name for two
    // ids. Other requests get undefined.
    answer({ method, url }) {
      if (url.endsWith('selectTreeCityAll')) return Response.json({ code: 500, msg: '系统繁忙' })
      if (method === 'GET' && /customerInfo\/\d+$/.test(url))
        return Response.json({
          code: 200,
          data: { recordId: 1, depts: [], cityId: '301,999', cityName: '上海' },
        })
    },
  })
  await screen.tap('修改')
  // Opens the areas and confirms them although the tree is missing; a selection rebuilt from an
  // empty tree would wipe out what the customer has.
  for (const button of ['服务区域', '确认']) await screen.tap(button)
  for (const input of screen.all('.van-popup input') as HTMLInputElement[]) {
    // Fills only the inputs that are empty, so that required fields do not stop the submission and
    // existing values stay as they are.
    input.value ||= '新'
    input.dispatchEvent(new Event('input'))
  }
  await screen.tap('提交')
  expect(screen.changes()).toMatchObject([{ body: { cityId: '301,999', cityName: '上海' } }])
})

test('an edited customer keeps its areas unless others are chosen, and none when all are taken away', async () => {
  const screen = await openScreen('/design/potential/kfCustomerInfo', { as: 'customer_service' })
  await screen.tap('修改')
  // The first submission changes nothing and serves as the comparison for the second, in which the
  // areas are taken away.
  await screen.tap('提交')
  await screen.tap('修改')
  await screen.tap('服务区域')
  await screen.tap('展开华东大区')
  // Shanghai and Suzhou are the customer's two areas, so tapping them removes both and leaves
  // empty texts for ids and names.
  await screen.tap('上海')
  await screen.tap('苏州')
  await screen.tap('确认')
  await screen.tap('提交')
  // The two changes come in the order of submission, so the untouched edit is first and the
  // emptied one second.
  const [kept, emptied] = screen.changes().map(({ body }) => body)
  expect(kept).toMatchObject({ recordId: 1, cityId: '301,302', cityName: '上海,苏州' })
  expect(kept).not.toHaveProperty('depts')
  expect(emptied).toMatchObject({ recordId: 1, cityId: '', cityName: '' })

  // Counts the DELETE requests at each call, so the same function shows that cancelling sends none
  // and confirming sends one.
  const deleted = () => screen.requests.filter(({ method }) => method === 'DELETE').length
  await screen.tap('删除')
  await screen.tap('取消')
  expect(deleted()).toBe(0)
  await screen.tap('删除')
  await screen.tap('确定')
  expect(deleted()).toBe(1)
})
