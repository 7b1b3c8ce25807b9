/*
 * The registration forms for customers, providers, suppliers and workers are driven as rendered
 * pages, from the first choice of a role to the state in which the audit is awaited. Small helpers
 * do the repeated work of filling fields, uploading and choosing regions, and sentTo then tells
 * what a form has sent to an address. Many tests replace single answers, mostly the stored
 * registration or the reload of the user, to see what a form does with old data or a failure.
 * Expectations stand in vi.waitFor where the page goes on by itself after a tap. The formats are
 * the exception and are tested as bare patterns.
 */
import { expect, test, vi } from 'vitest'
import { formats } from '@/design/zhuche/formats'
import { openScreen, type Screen } from '../openScreen'

/** Gives every empty upload of the form a file. */
async function uploadAll(screen: Screen) {
  // The buttons are looked up anew in each pass, since an upload that has its file is expected to
  // lose its button. The loop ends when none is left, so an upload that kept offering the button
  // would hold it here without end.
  for (let add; (add = screen.all('[aria-label="添加文件"]')[0]);) {
    add.click()
    await screen.pick('证件.png')
  }
}

/**
 * Fills in the order in which the keys were written. When a spread object and a later key name the
 * same field, the later value is used, but the field keeps its place.
 */
async function fillAll(screen: Screen, fields: Record<string, string>) {
  for (const [label, value] of Object.entries(fields)) await screen.fill(label, value)
}

/** Chooses what stands first in a picker. */
async function pick(screen: Screen, label: string) {
  await screen.tap(label)
  await screen.tap('确认')
}

/**
 * The city can be tapped only after its region has been unfolded. The choice appears in the
 * requests as department 302.
 */
async function chooseRegion(screen: Screen, label: string) {
  await screen.tap(label)
  await screen.tap('展开华东大区')
  await screen.tap('苏州')
  await screen.tap('确认')
}

// The samples are separated by spaces and so cannot contain any. The refused identity numbers have
// a month 13, a day 32 and too few digits. A mobile number is judged by its eleven digits and not
// by how it begins, so 23800000101 passes while ten or twelve digits do not.
test.each([
  [
    'idNumber',
    '11010119900307451x 310115198506124019',
    '110101199013074510 11010119900332451X 1101011990030745',
  ],
  ['mobile', '13800000101 23800000101', '1380000010 138000001011 +8613800000'],
  ['telephone', '400-123-4567 021-58001234转123 58001234 13800000101', '12345 58001234ab 021-1234'],
  ['email', 'a.b+c@mail.example.com', 'a..b@example.com a@example a@example.com.'],
] as const)('%s: what a registration accepts and refuses', (format, good, bad) => {
  const { pattern } = formats[format]
  // Comparing the offenders with an empty list, instead of testing one value after the other,
  // makes a failure name every wrong sample. The patterns must not carry a g flag, as test() would
  // then remember its position from one value to the next.
  expect(good.split(' ').filter((value) => !pattern.test(value))).toEqual([])
  expect(bad.split(' ').filter((value) => pattern.test(value))).toEqual([])
})

const person = { 姓名: '沈一', 电话: '13900000001', 邮箱: 'shen@example.com', 职位: '行政主管' }

test('a newcomer chooses to be a customer, mends a mistake, registers once and is led to certify', async () => {
  const screen = await openScreen('/design/zhuche/zhuche?yqm=VM7', { as: 'newcomer' })
  await screen.tap('客户')
  expect(screen.url()).toBe('/design/zhuche/kehu?yqm=VM7')
  expect(screen.text()).toContain('注册须知')

  await chooseRegion(screen, '服务区域')
  // The phone after the spread replaces the valid one and is a digit short, so this field alone
  // stops the form.
  await fillAll(screen, { 公司名称: '宁波远山咖啡有限公司', ...person, 电话: '1390000000' })
  await screen.tap('立即提交')
  expect(screen.text()).toContain('请输入正确的手机号')
  expect(screen.sentTo('/web/register/cstomer')).toEqual([])

  await screen.fill('电话', person.电话)
  // The first click is not awaited, so the tap on the next line comes while the form may still be
  // sending. Only one registration may result from the two.
  screen.find('立即提交').click()
  await screen.tap('立即提交')
  await vi.waitFor(() => expect(screen.text()).toContain('恭喜您，注册成功'))
  expect(screen.sentTo('/web/register/cstomer')).toMatchObject([
    { companyName: '宁波远山咖啡有限公司', depts: [302], serviceRegion: '302', customerPhone: person.电话 },
  ])
  await screen.tap('立即提交')
  expect(screen.text()).toContain('已经注册过')

  await screen.tap('进行企业认证')
  // The id of the new customer and the invitation code both have to travel on to the certification
  // page.
  expect(screen.url()).toMatch(/qiyerenzheng\?cstomerId=\d+&yqm=VM7/)
  expect(screen.text()).toContain('苏州')
})

test('a visitor with an invitation is asked to sign in first', async () => {
  const screen = await openScreen('/design/zhuche/fuwushang?yqm=VM7')
  expect(screen.text()).toContain('您还没有登录，是否登录？')
  // Declining leaves the visitor at the form. Submitting it brings up the question again, and this
  // time the answer leads to the login page.
  await screen.tap('取消')
  await screen.tap('立即提交')
  await screen.tap('确认')
  expect(screen.url()).toBe('/pages/login')
})

test('a company with a super administrator names them instead', async () => {
  const screen = await openScreen('/design/zhuche/kehu', { as: 'newcomer' })
  await fillAll(screen, { 公司名称: '上海晨曦物业管理有限公司', ...person })
  // The consent is given from the start, so this tap takes it away and the submission is refused.
  // The second tap gives it back.
  await screen.tap('同意')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('请先观看并同意用户服务协议和隐私协议')
  await screen.tap('同意')
  await screen.tap('立即提交')
  // The name was not typed by the newcomer; it has to come from the answer about the company. The
  // page then leaves for the home page by itself.
  await vi.waitFor(() => expect(screen.text()).toContain('林晓岚'))
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/home/index/index'))
})

test('a customer certifies the company and finds it in audit', async () => {
  const screen = await openScreen('/design/zhuche/qiyerenzheng?cstomerId=603', { as: 'customer_new' })
  // Submitted empty first, to see that the form asks for what is missing before anything is filled
  // in.
  await screen.tap('立即提交')
  expect(screen.text()).toContain('所属行业不能为空')
  await uploadAll(screen)
  await pick(screen, '所属行业')
  await fillAll(screen, {
    企业统一信用代码: '91330106MA2CE1XY7Q',
    企业法人姓名: '周山',
    受托人身份证号码: '33010619900307451X',
    注册地址: '杭州市西湖区文三路1号',
    开户银行: '工商银行',
    银行账号: '1202001',
    邀请码: 'VM1',
  })
  await screen.tap('同意')
  await screen.tap('立即提交')
  // The id is the text from the address of the page. The department was not chosen in this test
  // and so comes from what is stored about the customer.
  expect(screen.sentTo('/web/register/cstomer')).toMatchObject([
    {
      customerId: '603',
      companyCode: '91330106MA2CE1XY7Q',
      industry: '1',
      isSuper: '1',
      depts: ['303'],
      inviteCode: 'VM1',
    },
  ])
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/home/index/index'))

  const { $tab } = await import('@/utils/tab')
  await $tab.switchTab('/design/workcenter/workcenter')
  await vi.waitFor(() => expect(screen.text()).toContain('审核中'))
})

test('whoever has handed in the company learns so, also when the user cannot be loaded anew', async () => {
  let isHandedIn = false
  const screen = await openScreen('/design/zhuche/qiyerenzheng?cstomerId=602', {
    as: 'customer_check',
    answer({ method, url }) {
      // The reload of the user works until the company has been handed in and fails with 502 from
      // then on. The flag is set before the address is looked at, so the order within this
      // function matters.
      if (method === 'PUT') isHandedIn = true
      return isHandedIn && url === '/getInfo' ? new Response('', { status: 502 }) : undefined
    },
  })
  await screen.tap('立即提交')
  // Compared as a pair, so that a failure shows whether the request never went out or the message
  // was wrong.
  expect([isHandedIn, screen.message()]).toEqual([true, '提交成功'])
})

const legal = {
  企业法人姓名: '高山',
  企业法人身份证号: '33010619900307451X',
  企业法人联系方式: '13900000002',
}
const bailee = { 受托人姓名: '沈一', 受托人身份证号码: '33010619900307451X', 受托人邮箱: 'a@example.com' }
/**
 * Used by the provider and the supplier alike. The two rows below add only what is special to
 * their form.
 */
const company = {
  企业名称: '宁波远山机电有限公司',
  企业统一信用代码: '91330200MA2CE1XY7Q',
  办公地址: '宁波市1号',
}

// A provider chooses one category and ticks entries below it, a supplier goes one level deeper.
// The ticked entry therefore ends up in type2 for the first, as [111], and in type3 for the
// second, as [2112], while serviceCategory holds the same id as text in both.
test.each([
  {
    kind: '服务商',
    path: 'provider',
    categories: [['服务类型', '机电维保']],
    ticks: '空调维保',
    others: [['服务类型', '装修工程']],
    otherTicks: '办公空间',
    fields: { ...company, ...legal, ...bailee, 企业资质名称: '机电安装', 固定电话: '0574-87001234' },
    body: { type1: 11, type2: [111], serviceCategory: '111', serviceRegionName: '苏州' },
  },
  {
    kind: '供应商',
    path: 'supplier',
    categories: [
      ['服务类型', '建筑材料'],
      ['二级分类', '板材'],
    ],
    ticks: '石膏板',
    others: [
      ['服务类型', '照明电器'],
      ['二级分类', '灯具'],
    ],
    otherTicks: '筒灯',
    fields: { ...company, ...legal, ...bailee },
    body: { type1: 21, type2: 211, type3: [2112], serviceCategory: '2112', marketType: '1' },
  },
])('a newcomer registers as $kind and finds it in audit', async (partner) => {
  // Started from the user's page and not from the form, because the form has to return there after
  // sending.
  const screen = await openScreen('/pages/mine/index', { as: 'newcomer' })
  await screen.tap('角色注册')
  await screen.tap(partner.kind)
  // Whoever thinks better of it offers nothing of the first choice.
  for (const [label, category] of partner.others) await screen.choose(label!, category)
  await screen.tap(partner.otherTicks)
  for (const [label, category] of partner.categories) await screen.choose(label!, category)
  await screen.tap(partner.ticks)
  await chooseRegion(screen, '服务区域')
  await uploadAll(screen)
  await fillAll(screen, { ...partner.fields, 受托人职位: '经理' })
  if (partner.path === 'supplier') await screen.tap('直营工厂')
  await screen.tap('立即提交')
  // toMatchObject ignores additional fields but compares arrays in full length, so type2 or type3
  // with one entry proves that the tick of the first choice has gone. The trustee's phone was not
  // filled in either; it is that of the signed-in user.
  expect(screen.sentTo(`/web/register/${partner.path}`)).toMatchObject([
    { ...partner.body, depts: [302], baileePhone: '13800000104', inviteCode: '' },
  ])

  await vi.waitFor(() => expect(screen.url()).toBe('/pages/mine/index'))
  await screen.tap('注册信息')
  expect(screen.text()).toContain('审核中')
})

/** Somebody else than the user, whose own phone is offered only where there is none yet. */
const trustee = { baileePhone: '13900000009' }

// The first two rows have a stored phone, which must stay. The last has an empty record, and there
// the user's own number is put in.
test.each([
  ['gongyingshang', '受托人电话', trustee, trustee.baileePhone],
  ['qiyerenzheng?cstomerId=603', '受托人电话号码', trustee, trustee.baileePhone],
  ['qiyerenzheng?cstomerId=603', '受托人电话号码', {}, '13800000103'],
])('%s, %s: of a trustee with %o it is %s', async (form, label, data, phone) => {
  const screen = await openScreen(`/design/zhuche/${form}`, {
    as: 'customer_new',
    // The two forms load their record from different addresses, and the pattern covers both, so
    // one answer serves all rows.
    answer: ({ url }) =>
      /register[/]obj|customer[/]603/.test(url) ? Response.json({ code: 200, data }) : undefined,
  })
  expect(screen.field(label).querySelector('input')!.value).toBe(phone)
})

test('a service provider registers again with the phone of the trustee, which the form does not show', async () => {
  // The names run over two lines; splitting at any run of white space takes care of the line break
  // and the indentation.
  const texts = `companyName companyCode businessLicenseUrl zizhiName zizhiZhengshuUrl businessEntity authBookUrl
    businessEntityCodeUrl baileeName baileePosition serviceAddress baileeCodeUrl licenceOpenUrl`
  // 'a.png' is mere filling for fields that only have to be non-empty. Those with a format or an
  // id get proper values after it, because the form is submitted without being touched and would
  // be stopped by a bad one.
  const data = {
    ...Object.fromEntries(texts.split(/\s+/).map((field) => [field, 'a.png'])),
    ...trustee,
    type1: 11,
    serviceCategory: '111',
    serviceRegion: '302',
    businessEntityCode: legal.企业法人身份证号,
    fixedTelephone: '0574-87001234',
    businessPhone: legal.企业法人联系方式,
    baileeCode: bailee.受托人身份证号码,
    baileeMailbox: bailee.受托人邮箱,
  }
  const screen = await openScreen('/design/zhuche/fuwushang', {
    as: 'newcomer',
    answer: ({ url }) => (url === '/web/register/obj' ? Response.json({ code: 200, data }) : undefined),
  })
  await screen.tap('立即提交')
  expect(screen.sentTo('/web/register/provider')).toMatchObject([trustee])
})

test.each([
  ['service', 'fuwushang', 'provider'],
  ['supplier_max', 'gongyingshang', 'supplier'],
  ['common_worker', 'shifu', 'worker'],
  ['customer', 'qiyerenzheng?cstomerId=601', 'cstomer'],
])('%s, once admitted, sends the registration again as it stands', async (as, form, kind) => {
  const screen = await openScreen(`/design/zhuche/${form}`, { as })
  await screen.tap('立即提交')
  // One request means that the stored record passes all checks of the form without any input.
  expect(screen.sentTo(`/web/register/${kind}`)).toHaveLength(1)
})

test('a newcomer registers as a worker, with the regions that belong to the key ones', async () => {
  const screen = await openScreen('/design/zhuche/shifu', { as: 'newcomer' })
  expect(screen.text()).not.toContain('身份证号')
  await pick(screen, '服务类型')
  // Choosing a key region brings up the question about related ones, so it has to be answered
  // before the form can go on.
  await chooseRegion(screen, '重点服务区域')
  expect(screen.text()).toContain('是否选择关联区域')
  await screen.tap('确定')
  await screen.tap('杭州')
  await screen.tap('确认')
  await screen.fill('姓名', '沈师傅')
  await screen.tap('立即提交')
  // The key region is the 苏州 chosen first, the related one the 杭州 tapped after the question. The
  // contact phone was not typed and is the user's own.
  expect(screen.sentTo('/web/register/worker')).toMatchObject([
    {
      emphasisDeptIdList: ['302'],
      emphasisDeptName: '苏州',
      relatedCityId: '303',
      contactPhone: '13800000104',
    },
  ])
  expect(screen.text()).toContain('审核中')
})

test('whoever has registered is not left at the form when the user cannot be loaded anew', async () => {
  let isRegistered = false
  const screen = await openScreen('/pages/mine/index', {
    as: 'newcomer',
    answer({ url }) {
      if (url === '/web/register/worker') isRegistered = true
      // The user can be loaded while the page opens, and no longer once the registration has
      // arrived. The form must still lead back to where it was opened from.
      return url === '/getInfo' && isRegistered ? new Response('', { status: 502 }) : undefined
    },
  })
  await screen.tap('角色注册')
  await screen.tap('师傅')
  await pick(screen, '服务类型')
  await chooseRegion(screen, '重点服务区域')
  await screen.tap('取消')
  await screen.fill('姓名', '沈师傅')
  await screen.tap('立即提交')
  expect(isRegistered).toBe(true)
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/mine/index'))
})

test('a worker completes the profile; only some trades ask for a certificate', async () => {
  const screen = await openScreen('/design/zhuche/shifu', { as: 'worker_new' })
  await screen.tap('立即提交')
  expect(screen.text()).toContain('身份证号码不能为空')
  // No certificate is asked for until the trade has been picked; the same submission then demands
  // its period of validity.
  expect(screen.text()).not.toContain('证件有效时间不能为空')
  await pick(screen, '请选择工种')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('证件有效时间不能为空')
})

test('a profile that waits for the audit goes out again only on a yes, as it was stored', async () => {
  // A complete profile, so that the submission is held up by the question alone and not by a
  // missing field.
  const profile = {
    workerId: 722,
    registermark: '1',
    isRegister: '2',
    serviceCategory: 31,
    emphasisDeptId: '300',
    workType: 2,
    workerName: '田师傅',
    phone: '13999990000',
    idNo: '31011519900612401X',
    idNoUrl1: 'a.png',
    idNoUrl2: 'b.png',
    zhimaCreditUrl: 'c.png',
    address: '世纪大道100号',
    contactName: '田野',
    contactPhone: '13999990001',
    bankCard: '6222020200112233',
    bankName: '工商银行',
    certificateStart: '2024-05-01',
    certificateEnd: '2027-04-30',
  }
  const screen = await openScreen('/design/zhuche/shifu', {
    as: 'worker_new',
    answer: ({ url }) =>
      url === '/web/register/obj' ? Response.json({ code: 200, data: profile }) : undefined,
  })
  await screen.tap('立即提交')
  await screen.tap('取消')
  // Checked between the two answers: declining the question must not send anything.
  expect(screen.sentTo('/web/register/worker')).toEqual([])
  await screen.tap('立即提交')
  await screen.tap('确定')
  // Everything goes back as it was stored. The form adds the start and end of the certificate once
  // more as a pair.
  expect(screen.sentTo('/web/register/worker')).toMatchObject([
    { ...profile, certificatedate: ['2024-05-01', '2027-04-30'] },
  ])
})

// The worker has a stored registration that an empty form could overwrite, so the form stays shut
// and offers a retry. The newcomer has none to lose and gets the form in spite of the failure.
test.each([
  ['worker_new', false],
  ['newcomer', true],
])('with a stored registration that cannot be read, the form of %s opens: %s', async (as, opens) => {
  let failures = 1
  const screen = await openScreen('/design/zhuche/shifu', {
    as,
    // The counter goes down only for the stored registration, because the address is tested first.
    // The retry therefore gets the real record.
    answer: ({ url }) =>
      url === '/web/register/obj' && failures-- > 0 ? Response.json({ code: 500 }) : undefined,
  })
  expect(screen.text().includes('立即提交')).toBe(opens)
  if (opens) return
  await screen.tap('加载失败，点击重试')
  expect(screen.field('姓名').querySelector('input')!.value).toBe('田师傅')
})

test('stored regions outlast a tree that does not come, and related ones the next choice only if they still are', async () => {
  let failures = 1
  // Region 999 is not in the tree of cities, while 302 is stored as a related region and becomes a
  // key region during the test.
  const data = {
    workerId: 722,
    serviceCategory: 31,
    emphasisDeptId: '301,999',
    emphasisDeptName: '上海,旧区',
    relatedCityId: '302,303',
    workerName: '田师傅',
    phone: '13999990000',
  }
  const screen = await openScreen('/design/zhuche/shifu', {
    as: 'worker_new',
    answer({ url }) {
      if (url === '/web/register/obj') return Response.json({ code: 200, data })
      // Only the first request for the tree fails, so it is there when the regions are chosen. The
      // registration fails each time, which keeps the form open for a second submission.
      const fails = url === '/system/city/selectTreeCityAll' && failures-- > 0
      if (fails || url === '/web/register/worker') return Response.json({ code: 500 })
    },
  })
  await screen.tap('立即提交')
  await chooseRegion(screen, '重点服务区域')
  await screen.tap('关联区域')
  await screen.tap('确认')
  await screen.tap('立即提交')
  // The first body repeats the stored regions, since there was no tree to check them against. The
  // second keeps the unknown 999 in front and adds 302, which for that reason drops out of the
  // related ones and leaves '303'.
  expect(screen.sentTo('/web/register/worker')).toMatchObject([
    { emphasisDeptIdList: ['301', '999'], emphasisDeptName: '上海,旧区', relatedCityId: '302,303' },
    { emphasisDeptIdList: ['999', '301', '302'], relatedCityId: '303' },
  ])
})

test('an agreement is read for ten seconds before it closes', async () => {
  const screen = await openScreen('/design/zhuche/kehu', { as: 'newcomer' })
  await screen.tap('隐私政策')
  expect(screen.text()).toContain('我们只收集提供服务所必需的信息')
  // Eight of the ten seconds have passed, so the button still counts 2S and is disabled. Two more
  // make it usable.
  await screen.pass(8000)
  expect((screen.find('2S我已阅读') as HTMLButtonElement).disabled).toBe(true)
  await screen.pass(2000)
  await screen.tap('我已阅读')
  expect(screen.text()).not.toContain('我们只收集提供服务所必需的信息')
})

test('the older registration names all that is missing at once and keeps several cities', async () => {
  const screen = await openScreen('/pages/mine/register/register?action=add&idx=1', { as: 'newcomer' })
  expect(screen.title()).toBe('维修师傅注册')
  // The gender is chosen beforehand and is therefore missing from the list of fields that the
  // message names.
  await pick(screen, '性别')
  await screen.tap('提交')
  expect(screen.text()).toContain(
    '请完善 姓名、联系手机、技术专长、工种、所在城市、银行账户、开户银行、身份证信息',
  )
})

test('the older registration tells in a dialog why it has failed', async () => {
  const screen = await openScreen('/pages/mine/register/register?action=add&idx=0', {
    as: 'newcomer',
    // Only the registration is refused; whatever the page loads with GET still gets its usual
    // answer.
    answer: ({ method }) =>
      method === 'POST' ? Response.json({ code: 500, msg: '该手机号已注册' }) : undefined,
  })
  // The same '20' passes in all these fields. The phone is filled separately with a proper number.
  for (const label of ['企业名称', '地址', '办公面积', '公司规模(人)', '联系人', '所属部门'])
    await screen.fill(label, '20')
  await screen.fill('联系手机', '13800000123')
  await pick(screen, '城市')
  await screen.tap('提交')
  const [dialog] = screen.all('[role=alertdialog]')
  // The text of the dialog is read as a whole, so title, reason and button follow each other
  // without a gap.
  expect(dialog!.textContent).toBe('温馨提示该手机号已注册确定')
})

// The third column lists the labels that stay without a value, in the order of the page. A role
// whose record is complete has an empty list.
test.each([
  ['service', '上海安达机电工程有限公司', ['服务商网站']],
  ['supplier_max', '上海恒信建材有限公司', []],
  ['common_worker', '马师傅', []],
  ['worker_new', '田师傅', ['性别', '工种', '银行账户', '开户银行', '身份证号', '资质证书']],
  ['customer', '上海晨曦物业管理有限公司', ['办公面积', '公司规模(人)']],
])('%s reads their own record and papers', async (as, name, neverAsked) => {
  const screen = await openScreen('/pages/mine/register/register?action=view', { as })
  // The record arrives after the page has opened, so the name is awaited first; counted earlier,
  // the lines would still be empty.
  await vi.waitFor(() => expect(screen.text()).toContain(name))
  // A line with a picture counts as filled although it has no text. In the lines that remain the
  // value is empty, so their text is just the label.
  const empty = screen
    .all('.field-line')
    .filter((line) => !line.querySelector('img') && !line.querySelector('.value')!.textContent)
  expect(empty.map((line) => line.textContent)).toEqual(neverAsked)
})
