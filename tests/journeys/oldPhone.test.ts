/*
 * The app runs here in an old Chromium, or is skipped where that cannot start. One test walks
 * through the screens with four roles at once, others cut the network or a single file and expect
 * an offer to start again, and the last one signs in and opens a document. Routes that abort
 * requests are removed again before the retry, as the new start needs its files.
 */
import { describe, expect, test, vi } from 'vitest'
import { pages } from '@/pages'
import { openPhone, startBrowser } from './browser'
import { oldChromium } from './oldChromium'

/**
 * Awaited at the top level because skipIf needs the answer while the tests are being collected.
 * Undefined skips the whole group.
 */
const browser = await oldChromium()

/** What a screen asks for without the record that it is opened with, and what the browser cannot remember. */
const expected = /^Failed to load resource|^The remembered password/

describe.skipIf(!browser)('on a phone that was never renewed', () => {
  startBrowser(browser)

  test('every screen opens', async () => {
    const roles = ['customer', 'region', 'project', 'service']
    const routes = Object.keys(pages).slice(1)

    async function openAll(role: string, part: number) {
      const { page, problems } = await openPhone('/pages/home/index/index', role)
      // Deals the routes out among the roles: with four of them, part 1 takes the indexes 1, 5, 9
      // and so on.
      for (const route of routes.filter((_, index) => index % roles.length === part)) {
        await page.evaluate((address) => {
          // Marks the screens that are already there before the address changes, so the wait below
          // can be met by a new screen alone.
          for (const screen of document.querySelectorAll('.screen')) screen.classList.add('seen')
          location.hash = address
        }, `/${route}?role=${role}`)
        const opens = page.waitForSelector('.screen:not(.seen)', { timeout: 20_000 })
        // A screen that fails is noted and the walk goes on, so one run names all failures of a
        // role.
        await opens.catch(() => problems.push(`${route} shows nothing`))
        // For what it asks the server for, and for the address bar.
        await page.waitForTimeout(100)
      }
      return problems.filter((text) => !expected.test(text))
    }

    // map hands over the index as the second argument, which becomes the part. The four walks run
    // side by side.
    expect((await Promise.all(roles.map(openAll))).flat()).toEqual([])
  })

  test('a screen that did not come without a network opens when there is one, with the way back', async () => {
    const { page, tap, see } = await openPhone('/pages/mine/index', 'region')
    await page.route('**/*', (route) => route.abort())
    await tap('修改密码')
    await see('无法连接网络')
    await page.unroute('**/*')
    // The network is back, but this tap still leads to the offer of a new start, which then has to
    // open the wanted screen and keep the one before it in the history.
    await tap('修改密码')
    await tap('重新启动')
    await expect.poll(() => page.title()).toBe('修改密码')
    await page.goBack()
    await see('退出登录')
  })

  test('a written report stays until its writer agrees to a new start', async () => {
    const url = '/design/xianchang/spotorderdaily?spotOrderId=4081'
    const { page, tap, see, attach } = await openPhone(url, 'service')
    const text = page.locator('.ql-editor').first()
    const photo = page.locator('.screen .file img')
    await text.tap()
    await text.type('拆除三层隔墙')
    await attach('添加文件', 'docs/client.png')
    await page.route('**/*', (route) => route.abort())
    await photo.tap()
    await see('无法连接网络')
    await page.unroute('**/*')

    await photo.tap()
    await tap('取消')
    // Declining the new start keeps both the text and the photo; agreeing to it below gives them
    // up.
    expect([await text.textContent(), await photo.count()]).toEqual(['拆除三层隔墙', 1])
    await photo.tap()
    await tap('重新启动')
    await photo.waitFor({ state: 'detached' })
    await see('今日施工内容')
  })

  test('a start whose file has not come offers another', async () => {
    const { page } = await openPhone('/pages/mine/index', 'region')
    // Built files have no telling names.
    await page.route(/assets\/.*\.js$/, async (route) => {
      // This request is sent by the test process, not by the page, so it does not pass through the
      // route again. The script is recognized by its content and aborted.
      const text = await (await fetch(route.request().url())).text()
      await (text.includes('structuredClone:') ? route.abort() : route.continue())
    })
    await page.reload()
    await page.getByText('加载失败，点击重试').waitFor()
    await page.unrouteAll()
    await page.getByText('加载失败，点击重试').tap()
    await page.getByText('退出登录').waitFor()
  })

  test('a worker signs in with the code sent to the phone and reads what comes with an order', async () => {
    const told = vi.spyOn(console, 'log')
    const { page, tap, tapIn, fill, see } = await openPhone('/pages/login')
    await fill('请输入手机号', '13800000115')
    await tap('获取验证码')
    await see('短信已发送')
    const [, code] = /13800000115: (\d+)/.exec(told.mock.calls.flat().join('\n'))!
    await fill('请输入验证码', code!)
    await page.getByRole('checkbox').tap()
    await tap('登录')
    await tap('关闭')
    await tap('工作台')
    await tap('派单')
    await tapIn('门禁失灵', '接单')
    await tap('tender.pdf')
    await page.getByRole('img', { name: '第1页' }).locator('canvas').waitFor()
  })
})
