/*
 * These tests drive what surrounds the screens: signing in and out, the browser's history,
 * reloads, scroll positions, questions over a screen, and starting anew when files are missing.
 * Each test opens its own page, and several then put routes in front of the server to delay, count
 * or replace answers. Screens are often changed by setting location.hash, which adds a history
 * entry without loading the document, so that going back afterwards can be tested.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

test('a visitor is led to the login, signs in with the code sent to the phone, and out again', async () => {
  // The code is read from what this process logs, so the spy has to stand before the code is asked
  // for.
  const told = vi.spyOn(console, 'log')
  const { page, problems } = await openPhone('/design/workcenter/workcenter')
  await expect.poll(() => page.title()).toBe('登录')

  await page.getByPlaceholder('请输入手机号').fill('13800000105')
  await page.getByText('获取验证码').tap()
  await page.getByText('短信已发送').waitFor()
  // The calls are flattened to single arguments, and the one with the number is split:
  // "13800000105: 4711" gives 4711 as its second part.
  const [, code] = String(told.mock.calls.flat().find((text) => String(text).includes('13800000105'))).split(
    ': ',
  )
  await page.getByPlaceholder('请输入验证码').fill(code!)
  await page.getByRole('checkbox').tap()
  await page.getByPlaceholder('请输入验证码').press('Enter')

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
  // A locator is looked up anew at each use, so this one still works after the screen was left and
  // returned to.
  const body = page.locator('.screen-body').first()
  await page.getByText('公告信息').waitFor()
  // The advert of the day is closed by the back key, which else would leave the app.
  await page.getByRole('button', { name: '关闭' }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '关闭' }).waitFor({ state: 'hidden' })
  await body.evaluate((element) => (element.scrollTop = 200))
  await page.evaluate(() => {
    // The values contain the characters that divide a query. Decoding the address before splitting
    // it would cut the title to "A", and decoding the content twice would fail on the bare percent
    // sign of "100%".
    location.hash = '/pages/common/textview/index?title=A%26B%3D%23&content=%E4%B8%8A%E6%B5%B7%20100%25'
  })
  await page.getByText('上海 100%').last().waitFor()
  expect(await page.title()).toBe('A&B=#')

  await page.goBack()
  await expect.poll(() => page.title()).toBe('Velmora')
  await expect.poll(() => body.evaluate((element) => element.scrollTop)).toBe(200)
  await page.goForward()
  await page.getByText('上海 100%').last().waitFor()
  // The reload drops the home screen from memory, so the step back after it has to build that
  // screen from the history entry alone.
  await page.reload()
  await page.getByText('上海 100%').last().waitFor()
  await page.goBack()
  await page.getByText('公告信息').waitFor()
  expect(problems).toEqual([])
})

test('a reload stays in the app, whatever opens while the server lets it wait', async () => {
  const { page, see, problems } = await openPhone('/pages/mine/index', 'region')
  await see('退出登录')
  await page.route('**/*', async (route) => {
    // The document is held back for 1500 ms while the old page lives on. The click set below fires
    // after 500 ms, so the question opens in the middle of the reload.
    if (route.request().isNavigationRequest()) await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await page.evaluate(() => {
    // The button is found beforehand and clicked by a timer in the page, because the test itself
    // is busy waiting for the reload by then.
    const signOut = [...document.querySelectorAll('button')].find((one) => one.innerText === '退出登录')!
    setTimeout(() => signOut.click(), 500)
  })
  await page.reload()
  await see('退出登录')
  // The question must not leave an entry of its own: the state is again that of the screen, at
  // depth 0.
  expect(await page.evaluate(() => history.state)).toEqual({ url: '/pages/mine/index', depth: 0 })
  expect(problems).toEqual([])
})

test('the data of the home screen is asked for before the client runs, once, and by no other screen', async () => {
  const { page, see, problems } = await openPhone('/pages/home/index/index', 'region')
  // Holds the authorization header of each request for the home data. The listener is added after
  // the first opening, so that one does not count.
  const asked: (string | undefined)[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/app/homepagemanage')) asked.push(request.headers().authorization)
  })
  await page.route('**/src/main.ts*', async (route) => {
    // The client's script is held until the request has been seen. If the client itself had to
    // send it, the request could not come and the poll would fail.
    await expect.poll(() => asked.length).toBe(1)
    await route.continue()
  })
  await page.reload()
  await see('公告信息')
  await page.locator('.banner img').first().waitFor()
  // One entry means that the client used the early answer and did not ask again; the pattern shows
  // that the early request already carried the token.
  expect(asked).toEqual([expect.stringMatching(/^Bearer ./)])

  await page.evaluate(() => (location.hash = '/pages/mine/index'))
  await see('退出登录')
  await page.reload()
  await see('退出登录')
  expect(asked).toHaveLength(1)
  expect(problems).toEqual([])
})

/**
 * Returns the locator without waiting for the row to appear. The caller has to wait for it or tap
 * it, which waits as well.
 */
async function findApproval(page: Page, name: string) {
  await page.evaluate(() => (location.hash = '/design/zxd/shenpi?role=region'))
  await page.getByPlaceholder('请输入审批名称').fill(name)
  await page.getByRole('button', { name: '搜索' }).tap()
  return page.getByRole('link').filter({ hasText: name })
}

test('the back key answers a question and stays on its screen', async () => {
  const { page, problems } = await openPhone('/pages/mine/index', 'region')
  const question = page.getByRole('alertdialog')
  await page.getByText('退出登录').tap()
  await question.waitFor()
  await page.goBack()
  await question.waitFor({ state: 'hidden' })
  expect(await page.title()).toBe('我的')

  await (await findApproval(page, '前台改造报价')).tap()
  await page.getByRole('button', { name: '同意' }).tap()
  await page.getByRole('button', { name: '提交' }).tap()
  await question.getByText('是否确认同意报价').waitFor()
  // The question, the popup below it, the screen.
  for (const title of ['审批详情', '审批详情', '我的审批']) {
    // The first two steps close what lies over the details, so the title stays; the third leaves
    // for the list.
    await page.goBack()
    await question.waitFor({ state: 'hidden' })
    await expect.poll(() => page.title()).toBe(title)
  }
  expect(problems).toEqual([])
})

test('a long list stays where it was read, below its search, until its user adds to it', async () => {
  const { page } = await openPhone('/pages/mine/index', 'design')
  const bills = Array.from({ length: 40 }, (_, index) => ({ id: 100 - index, code: `SZ${100 - index}` }))
  await page.route('**/designorderaccount/list?*', (route) => {
    // Answers like a paging server: page 2 with 10 to a page is slice(10, 20), which is SZ90 to
    // SZ81 as long as nothing was added.
    const { pageNum, pageSize } = Object.fromEntries(new URL(route.request().url()).searchParams)
    const rows = bills.slice((Number(pageNum) - 1) * Number(pageSize), Number(pageNum) * Number(pageSize))
    return route.fulfill({ json: { code: 200, rows, total: bills.length } })
  })
  await page.evaluate(() => (location.hash = '/design/designorderaccount/index'))
  const row = (code: string) => page.locator('.row').filter({ hasText: code })
  const topOf = async (one: Locator) => (await one.boundingBox())?.y
  const details = row('SZ76').getByRole('button', { name: '详情' })
  const open = async (button: Locator) => {
    await button.tap()
    // The row's button being hidden shows that the list has been left; going back earlier could
    // leave the list itself.
    await details.waitFor({ state: 'hidden' })
    // Somebody has added one meanwhile.
    const id = bills[0]!.id + 1
    // The first call adds SZ101, the second SZ102. A bill at the front moves all others down by
    // one place, which is what could shift the reader's position.
    bills.unshift({ id, code: `SZ${id}` })
    await page.goBack()
    await row(`SZ${id}`).waitFor()
  }

  // Going down in steps lets the list fetch further pages on the way, since a row that is not
  // loaded yet cannot be scrolled to.
  for (const one of [row('SZ91'), row('SZ81'), details]) await one.scrollIntoViewIfNeeded()
  const before = await topOf(details)
  // The search field is still in view although the list has been scrolled.
  expect(await topOf(page.getByPlaceholder('请输入编号'))).toBeGreaterThan(0)
  await open(details)
  // The same height on the screen is expected although a row now stands above, so the scroll
  // position has to make up for it.
  expect(await topOf(details)).toBe(before)
  await open(page.getByRole('button', { name: '新增' }))
  // After adding, the list shows its top: a newest row above the visible part would have a
  // negative position.
  await expect.poll(() => topOf(row('SZ102'))).toBeGreaterThan(0)
})

test('a client whose files are gone starts anew at the wanted screen, with the way back', async () => {
  const { page } = await openPhone('/pages/home/index/index', 'region')
  await page.getByText('公告信息').waitFor()
  const approval = await findApproval(page, '前台改造报价')
  await approval.waitFor()

  // Until the next start: a newer page names another script, and an old file is missing.
  let starts = 0
  await page.route('**/*', async (route) => {
    const request = route.request()
    // Counted before the check below, so the restart itself already gets the real page and files.
    // The replaced page therefore reaches requests for "/" that are no navigation.
    if (request.isNavigationRequest()) starts++
    if (starts) return route.continue()
    if (request.url().includes('shenpiDetail')) return route.fulfill({ status: 404 })
    if (new URL(request.url()).pathname !== '/') return route.continue()
    return route.fulfill({ contentType: 'text/html', body: '<script type="module" src="./new.js"></script>' })
  })
  await approval.tap()
  await page.getByRole('button', { name: '重新启动' }).tap()
  await page.getByRole('heading', { name: '报价审批' }).waitFor()
  await page.goBack()
  await page.getByPlaceholder('请输入审批名称').waitFor()
  await page.goBack()
  await page.getByText('公告信息').waitFor()
  // Going back twice went through the history without another start of the document.
  expect(starts).toBe(1)
})

test('every kind of link in an article opens in the app', async () => {
  const { page } = await openPhone('/pages/home/index/index')
  // The query and the fragment are there to show that the address reaches the frame and the
  // outside link unchanged.
  const foreign = 'https://elsewhere.example/a?b=1#c'
  const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"/>'
  const content = `<a href="${foreign}">text</a>
    <img src='${picture}' usemap="#map"><map name="map"><area href="${foreign}" coords="0,0,90,90"></map>
    <svg width="90" height="90"><a href="${foreign}"><circle r="90" /></a></svg>
    <svg width="90" height="90"><a xlink:href="${foreign}"><circle r="90" /></a></svg>
    <a href="">nowhere</a> <a href="#prices">down</a> <p style="height: 3000px"></p> <h2 id="prices">Prices</h2>`
  await page.route('https://elsewhere.example/**', (route) => route.fulfill({ body: 'elsewhere' }))
  await page.route('**/prod-api/**', (route) =>
    route.request().url().includes('rticle')
      ? route.fulfill({ json: { code: 200, data: { content } } })
      : route.continue(),
  )
  await page.evaluate(() => (location.hash = '/pages/home/articleInfo/articleInfo?id=1'))
  for (const link of ['a:text("text")', 'img[usemap]', 'svg >> nth=0', 'svg >> nth=1']) {
    await page.locator('.rich-text').locator(link).tap()
    await page.frameLocator('iframe').getByText('elsewhere').waitFor()
    expect(await page.locator('iframe').getAttribute('src')).toBe(foreign)
    expect(await page.getByRole('link', { name: '在浏览器中打开' }).getAttribute('href')).toBe(foreign)
    await page.getByRole('button', { name: '返回' }).last().tap()
    // Without this wait the next round could find the frame of the link before and pass without
    // opening its own.
    await page.locator('iframe').waitFor({ state: 'detached' })
  }
  for (const link of ['nowhere', 'down']) await page.getByText(link, { exact: true }).tap()
  const box = () => page.getByRole('heading', { name: 'Prices' }).boundingBox()
  // The paragraph of 3000 pixels puts the heading far below the screen, so it gets into view just
  // by scrolling.
  await expect.poll(async () => (await box())!.y).toBeLessThan(page.viewportSize()!.height)
  // The fragment of the address holds the route. An anchor handled by the browser would have
  // replaced it with "#prices".
  expect(page.url()).toContain('articleInfo?id=1')
})
