/*
 * Plays one project through from the tender to the first sign-in on site, with a separate phone
 * for each role. The phones share the server's data, so every step depends on the one before: the
 * award needs the provider's offer, the binding needs both approvals, and the sign-in needs the
 * binding. `study` and `studyAndSign` get through the timed lessons on a simulated clock, which
 * the caller must have installed on that phone. Console messages are checked at the end.
 */
import { expect, test } from 'vitest'
import { agree, openPhone, startBrowser } from './browser'

type Phone = Awaited<ReturnType<typeof openPhone>>

startBrowser()

const project = '泵房改造'
const party = '上海安达机电工程有限公司'

/**
 * Changing only the hash keeps the page loaded, and with it the installed clock and the collected
 * problems.
 */
const goTo = ({ page }: Phone, screen: string) => page.evaluate((hash) => (location.hash = hash), screen)

/** Studies every step for as long as it is held, on a clock that runs ahead. */
async function study({ page }: Phone) {
  const next = page.getByRole('button', { name: '下一步', exact: true })
  const end = page.getByRole('button', { name: '完成', exact: true })
  await next.or(end).waitFor()
  while (await next.isVisible()) {
    await page.clock.runFor(21_000)
    await next.tap()
  }
  // The last step shows 完成 instead of 下一步, so the loop ends before its time has passed. The button
  // itself is left to the caller, who may have to sign first.
  await page.clock.runFor(21_000)
}

async function studyAndSign(phone: Phone) {
  await study(phone)
  const { page, tap } = phone
  const pad = page.locator('.signature-pad')
  // The mouse works in coordinates of the viewport, so the pad must be in view before its box is
  // measured.
  await pad.scrollIntoViewIfNeeded()
  const { x, y } = (await pad.boundingBox())!
  await page.mouse.move(x + 40, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 160, y + 100)
  await page.mouse.up()
  await tap('完成')
}

test('a project goes to a provider, who takes it and binds a worker, who signs in on site', async () => {
  const issuer = await openPhone('/design/bid/bidorder/indexDispatch', 'project')
  await issuer.tap('新增')
  await issuer.pick('项目:', project)
  await issuer.tap('隐蔽工程验收')
  // Each picker must be gone before the next field is tapped, or 确认 could hit the one that is
  // closing.
  for (const day of await issuer.page.getByPlaceholder('请选择时间').all()) {
    await day.tap()
    await issuer.tap('确认')
    await issuer.page.locator('.van-picker:visible').waitFor({ state: 'hidden' })
  }
  await issuer.attach('浏览文件')
  await issuer.see('contract.pdf')
  // The lines of the cost tree are laid out once they come near.
  await issuer.page.getByText('下游类型:').scrollIntoViewIfNeeded()
  await issuer.tap('清单')
  await issuer.page.getByRole('checkbox', { name: '选择第1项' }).tap()
  await issuer.page.goBack()
  await issuer.pick('下游类型:', '服务商')
  await issuer.tap('新增')
  await issuer.tapIn(party, '选择')
  // `tap` matches the whole name, so the space tells this button from the 确定 that follows.
  await issuer.tap('确 定')
  await issuer.tap('确定')
  await issuer.see('新增成功')

  const provider = await openPhone('/design/bid/bidordersub/indexDispatch', 'service')
  await provider.page.clock.install()
  await provider.tapIn(project, '接单')
  await provider.page.getByLabel('税率', { exact: true }).fill('0.09')
  await provider.tap('确定')
  await studyAndSign(provider)
  await provider.see('签名成功')
  await provider.tap('确定')
  // The question lies over a form with a button of the same name, so the search is confined to the
  // dialog.
  await provider.page.getByRole('alertdialog').getByText('确定', { exact: true }).tap()
  await provider.see('已接单')

  await issuer.tap('全部')
  await issuer.tapIn(project, '提交审核')
  await issuer.page.getByRole('radio', { name: party }).tap()
  await issuer.pick('审批人')
  await issuer.pick('结算方式')
  await issuer.tap('确 定')
  await issuer.see('评标成功')
  // The order counts: the second approver has something waiting only after the first has agreed.
  for (const approver of ['region', 'deputy_manager']) await agree(approver, `${project}定标`)

  const customer = await openPhone('/design/xianchang/spotorder3', 'customer')
  await goTo(issuer, '/design/xianchang/xianchang')
  await goTo(provider, '/design/xianchang/xianchang')
  for (const { see } of [customer, issuer]) await see(project)
  await provider.tapIn(project, '绑定施工人员')
  // The worker is handed this very image as a photo, so the code must be readable as it is drawn.
  const code = await provider.page.getByRole('img', { name: '二维码' }).screenshot()

  const worker = await openPhone('/pages/home/index/index', 'common_worker')
  await worker.page.clock.install()
  await worker.tap('关闭')
  await worker.tap('扫一扫')
  await worker.tap('确认')
  await worker.attach('从相册选择', { name: 'code.png', mimeType: 'image/png', buffer: code })
  await worker.tap('立即提交')
  await studyAndSign(worker)
  await worker.pick('职位')
  await worker.pick('工种')
  await worker.tap('立即提交')
  await worker.see('绑定成功')

  // Permission and position are set before the sign-in screen is opened, which may ask for them.
  await worker.page.context().grantPermissions(['geolocation'])
  await worker.page.context().setGeolocation({ latitude: 31.23, longitude: 121.5 })
  for (const entry of ['工作台', '项目现场', '每日签到']) await worker.tap(entry)
  await worker.tapIn(project, '订单详情')
  await worker.tap('每日签到')
  await worker.tap('确定')
  await study(worker)
  await worker.tap('完成')
  await worker.attach('添加文件', 'sandbox/assets/about/kf.png')
  // The form is submitted only when the upload is listed.
  await worker.page.getByRole('button', { name: 'kf.png' }).first().waitFor()
  await worker.tap('提交')
  await worker.see('签到成功')

  await customer.tap('施工中')
  await customer.see(project)
  for (const { problems } of [issuer, provider, customer, worker]) expect(problems).toEqual([])
})
