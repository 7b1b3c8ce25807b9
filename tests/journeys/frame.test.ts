import { expect, test, vi } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

test('a visitor is led to the login, signs in with the code sent to the phone, and out again', async () => {
  const told = vi.spyOn(console, 'log')
  const { page, problems } = await openPhone('/design/workcenter/workcenter')
  await expect.poll(() => page.title()).toBe('登录')

  await page.getByPlaceholder('请输入手机号').fill('13800000105')
  await page.getByText('获取验证码').tap()
  await page.getByText('短信已发送').waitFor()
  const [, code] = String(told.mock.calls.flat().find((text) => String(text).includes('13800000105'))).split(
    ': ',
  )
  await page.getByPlaceholder('请输入验证码').fill(code!)
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()

  const tabs = page.locator('nav button')
  await expect.poll(() => tabs.allInnerTexts()).toEqual(['Velmora', '规则', '学院', '工作台', '我的'])
  // The advert of the day comes once.
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.reload()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('退出登录').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => page.title()).toBe('登录')
  expect(await page.evaluate(() => localStorage.getItem('App-Token'))).toBeNull()
  expect(problems).toEqual([])
})

test('the keys of the browser, a reload and the scroll position', async () => {
  const { page, problems } = await openPhone('/pages/home/index/index', 'region')
  const body = page.locator('.screen-body').first()
  await page.getByText('公告信息').waitFor()
  await body.evaluate((element) => (element.scrollTop = 200))
  await page.evaluate(() => {
    location.hash = '/pages/common/textview/index?title=A%26B%3D%23&content=%E4%B8%8A%E6%B5%B7%20100%25'
  })
  await page.getByText('上海 100%').last().waitFor()
  expect(await page.title()).toBe('A&B=#')

  await page.goBack()
  await expect.poll(() => page.title()).toBe('Velmora')
  expect(await body.evaluate((element) => element.scrollTop)).toBe(200)
  await page.goForward()
  await page.getByText('上海 100%').last().waitFor()
  await page.reload()
  await page.getByText('上海 100%').last().waitFor()
  await page.goBack()
  await page.getByText('公告信息').waitFor()
  expect(problems).toEqual([])
})
