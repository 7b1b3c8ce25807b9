/*
 * Runs the client in a real browser for what depends on one: cropping an avatar, the calendar day
 * in distant time zones, and web views with pages of other origins. The journeys open a phone with
 * `openPhone` and mostly move on by setting the hash, which keeps the page, its history and its
 * login. The web view tests answer for the outside pages through routes, so no real host is
 * needed. `openInWebView` serves the last two.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

test('the avatar is what the frame holds of the picture', async () => {
  const { page, problems } = await openPhone('/pages/mine/index', 'region')
  // Entering through the hash leaves the account page in the history, and that is where the screen
  // must return after the upload.
  await page.evaluate(() => (location.hash = '/pages/mine/avatar/index'))
  await page.waitForSelector('.frame')
  const drag = async (fromX: number, fromY: number, toX: number, toY: number) => {
    const area = (await page.locator('.area').boundingBox())!
    await page.mouse.move(area.x + fromX, area.y + fromY)
    await page.mouse.down()
    await page.mouse.move(area.x + toX, area.y + toY, { steps: 3 })
    await page.mouse.up()
  }
  const submit = () => page.getByRole('button', { name: '提交' }).tap()

  // No picture has been chosen yet, so handing in has to end in a message instead of an avatar.
  await drag(325, 100, 10, 100)
  await submit()
  await page.getByText('图片生成失败').waitFor()

  // The wait starts before the tap, since an event that fires earlier would be missed. It is
  // awaited only once the file is handed over.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '选择头像' }).tap()
  const halves =
    '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="200"><path fill="red" d="M0 0h400v200H0z"/><path fill="blue" d="M400 0h400v200H400z"/></svg>'
  await (await chooser).setFiles({ name: 'wide.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(halves) })
  await page.locator('.frame[style*="50px"]').waitFor()

  // To the left edge, and then wide enough to reach 25 px into the other half.
  await drag(100, 100, 0, 100)
  // The 800 px picture is shown 375 px wide, so red meets blue at 187.5. The frame now runs from 0
  // to 212.5, which is 25 px past that line.
  await drag(275, 325, 212.5, 250)
  await submit()
  await page.getByText('修改成功').waitFor()
  await expect.poll(() => page.url()).toContain('#/pages/mine/index')
  expect(problems).toEqual([])
  const picture = await page.evaluate(async () => {
    const image = new Image()
    image.src = JSON.parse(localStorage.getItem('storage_data')!).avatar
    // Size and pixels can be read only once the picture is decoded.
    await image.decode()
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
    canvas.drawImage(image, 0, 0)
    const colorAt = (x: number) => {
      const [red = 0, , blue = 0] = canvas.getImageData(x, 100, 1, 1).data
      return red > blue ? 'red' : 'blue'
    }
    return [image.width, image.height, colorAt(170), colorAt(205)]
  })
  // One pixel of the avatar stands for one pixel on the screen, with 212.5 cut to 212. Columns 170
  // and 205 lie on either side of the border at 187.5.
  expect(picture).toEqual([212, 200, 'red', 'blue'])
})

test('a day is the same for phones everywhere and for the server', async () => {
  // At any hour at least one of the two has another date than China.
  for (const place of ['Pacific/Pago_Pago', 'Pacific/Kiritimati']) {
    const { page, problems } = await openPhone('/pages/bonus/sign/sign', 'customer', place)
    // Both names need `exact`, because 签到 is also part of 已签到.
    const signed = page.getByRole('button', { name: '已签到', exact: true })
    const open = page.getByRole('button', { name: '签到', exact: true })
    await signed.or(open).waitFor()
    // Only the first phone may sign. The second uses the same account and must find the day signed
    // already; if it went by its own date, the wait below would time out.
    if (place.endsWith('Pago')) await open.tap()
    await signed.waitFor()
    expect(problems).toEqual([])
  }
})

test('the back button leaves a web view, whatever pages were followed in it', async () => {
  const { page } = await openPhone('/pages/mine/index', 'region')
  await page.context().route('http://127.0.0.1:8099/*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<h1>${new URL(route.request().url()).pathname}</h1><a href="/second">next</a>`,
    }),
  )
  await page.evaluate(() => {
    location.hash = '/pages/common/webview/index?url=http%3A%2F%2F127.0.0.1%3A8099%2Ffirst'
  })
  const inside = page.frameLocator('iframe')
  // Following the link adds an entry to the history inside the frame. A plain step back would land
  // on `/first`, while one tap on the button has to leave the web view altogether.
  await inside.getByText('next').tap()
  await inside.getByText('/second').waitFor()
  await page.getByRole('button', { name: '返回' }).tap()
  await expect.poll(() => page.url()).toContain('#/pages/mine/index')
})

/**
 * Another port is enough to make another origin, so this host has a storage of its own, apart from
 * the client's.
 */
const foreign = 'http://127.0.0.1:8099'

async function openInWebView(page: Page, url: string) {
  await page.evaluate((url) => {
    // The encoding keeps a `?`, `&` or `#` of the inner address from being read as part of the
    // client's own route.
    location.hash = `/pages/common/webview/index?url=${encodeURIComponent(url)}`
  }, url)
  return page.frameLocator('iframe')
}

test('a page of another host has its modules and its storage in the web view, one of the own host no login', async () => {
  const { page } = await openPhone('/pages/mine/index', 'region')
  const own = new URL('/page.html', page.url()).href
  const read = 'document.body.append(localStorage.getItem("App-Token") ?? "no login")'
  // The foreign page loads a module and reads its own, empty storage, which gives "no login". The
  // page of the own host would share the client's storage, so there the read itself has to throw.
  const pages = {
    [`${foreign}/`]: ['text/html', '<body><script type="module" src="./read.js"></script>'],
    [`${foreign}/read.js`]: ['text/javascript', read],
    [own]: [
      'text/html',
      `<body><script>try { ${read} } catch { document.body.append("kept from it") }</script>`,
    ],
  }
  for (const [url, [contentType, body]] of Object.entries(pages))
    await page.context().route(url, (route) => route.fulfill({ contentType, body }))
  await (await openInWebView(page, `${foreign}/`)).getByText('no login').waitFor()
  await page.getByRole('button', { name: '返回' }).last().tap()
  // Until the first frame is gone, the locator for the second page could match it.
  await page.locator('iframe').waitFor({ state: 'detached' })
  await (await openInWebView(page, own)).getByText('kept from it').waitFor()
})

test('a foreign page gets no login out of a file that was uploaded to the own host', async () => {
  const { page } = await openPhone('/pages/mine/index', 'region')
  const file = await page.evaluate(async () => {
    const form = new FormData()
    const html = '<p>uploaded</p><script>document.write(localStorage.getItem("App-Token"))</script>'
    form.append('file', new File([html], 'page.html', { type: 'text/html' }))
    const headers = { Authorization: `Bearer ${localStorage.getItem('App-Token')}` }
    const reply = await fetch('/prod-api/common/upload', { method: 'POST', body: form, headers })
    return new URL((await reply.json()).url).pathname
  })
  const body = `<script>location = '${new URL(file, page.url())}'</script>`
  await page.context().route(`${foreign}/`, (route) => route.fulfill({ contentType: 'text/html', body }))
  // The browser keeps a page that only the test knows from what lies on this machine.
  await page.context().route(`**${file}`, async (route) => route.fulfill({ response: await route.fetch() }))
  const inside = await openInWebView(page, `${foreign}/`)
  await inside.getByText('uploaded').waitFor()
  // Had the script read the storage, it would have written the token, or "null" where there is
  // none. The bare text shows that neither happened.
  expect(await inside.locator('body').innerText()).toBe('uploaded')
})
