/**
 * Measures the built client on a mid-range phone's profile (4 × slower processor, 1.6 Mbit/s, 150 ms): `npm run bench`.
 * Tells the weight, first and largest content of the first visit, the time from a tap to the screen, what stays in
 * memory, and how long taps in a large cost tree take (on this machine's own processor).
 */
import { readFile } from 'node:fs/promises'
import { createServer as createHttpServer } from 'node:http'
import { extname } from 'node:path'
import { gzipSync } from 'node:zlib'
import { getRequestListener } from '@hono/node-server'
import { chromium as playwright } from 'playwright-core'
import { build, createServer } from 'vite'
import { chromium } from './chromium.mjs'

const outDir = '.cache/bench'
const types = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
}

await build({ logLevel: 'error', build: { outDir, emptyOutDir: true } })
const vite = await createServer({ logLevel: 'error', server: { middlewareMode: true }, appType: 'custom' })
const { standIn } = await vite.ssrLoadModule('/sandbox/server.ts')
const answer = getRequestListener(standIn.fetch)

const server = createHttpServer(async (request, response) => {
  if (/^\/(prod-api|appDownload|files)\//.test(request.url)) return answer(request, response)
  const file = new URL(request.url, 'http://localhost').pathname.replace(/\/$/, '/index.html')
  try {
    const content = await readFile(outDir + file)
    const type = types[extname(file)] ?? 'application/octet-stream'
    // Types that contain text or svg, such as text/javascript and image/svg+xml, are packed; PNG
    // and unknown types go out as they are.
    const packed = /text|svg/.test(type)
    response.setHeader('Content-Type', type)
    response.setHeader('Cache-Control', 'max-age=3600')
    if (packed) response.setHeader('Content-Encoding', 'gzip')
    response.end(packed ? gzipSync(content) : content)
  } catch {
    response.writeHead(404).end()
  }
})
// Port 0 lets the system choose a free one, which is known only once the server listens.
await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
const address = `http://127.0.0.1:${server.address().port}/`

const browser = await playwright.launch({
  executablePath: chromium(),
  args: ['--disable-background-networking'],
})

async function openPhone(url, token) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 740 },
    isMobile: true,
    hasTouch: true,
  })
  // Scripts added to the context run before the page's own, so the client finds its token when it
  // starts.
  if (token) await context.addInitScript((value) => localStorage.setItem('App-Token', value), token)
  await context.addInitScript(() => {
    const look = () => {
      if (document.querySelector('.screen')) performance.mark('screen')
      else requestAnimationFrame(look)
    }
    look()
  })
  const page = await context.newPage()
  // The limits must be in force before goto, or the first requests would escape them. Throughput
  // is in bytes a second: 1.6 × 1024 × 1024 / 8 makes about 209,715.
  const phone = await context.newCDPSession(page)
  await phone.send('Network.enable')
  await phone.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: (1.6 * 1024 * 1024) / 8,
    uploadThroughput: (0.75 * 1024 * 1024) / 8,
  })
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // The kind of a request comes with its response and its full size only at the end, so the two
  // events are joined by request id.
  const kinds = new Map()
  const bytes = {}
  phone.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type))
  phone.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    const kind = kinds.get(requestId)
    bytes[kind] = (bytes[kind] ?? 0) + encodedDataLength
  })
  await page.goto(address + url)
  await page.waitForSelector('.screen')
  return { page, phone, bytes }
}

/** In the page: when the largest thing of the first screenful, the home screen's banner, was painted. */
const largestContent = () =>
  new Promise((done) =>
    new PerformanceObserver((list) => done(list.getEntries().at(-1).startTime)).observe({
      type: 'largest-contentful-paint',
      buffered: true,
    }),
  )

const kB = (bytes = 0) => `${(bytes / 1000).toFixed(1)} kB`
/**
 * Sorts the given array in place and takes the middle: index 3 of 7 values, or index 50 of 100,
 * the upper of the two middle ones.
 */
const median = (values) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]

{
  // Goes into a folder inside outDir, from which the server reads, and must follow the client's
  // build, because that one empties outDir.
  await build({
    logLevel: 'error',
    build: { outDir: `${outDir}/bare`, rollupOptions: { input: 'sandbox/barePage.html' } },
  })
  // The keys are the addresses to open and the values collect the times. Object.values later gives
  // the medians in this same order, home first.
  const paints = { '': [], 'bare/sandbox/barePage.html': [] }
  const banners = []
  let weight
  // Home and bare page take turns, each in a new context, so no visit finds a cache that another
  // has filled.
  for (let i = 0; i < 7; i++) {
    for (const [url, taken] of Object.entries(paints)) {
      const { page, bytes } = await openPhone(url)
      await page.waitForLoadState('networkidle')
      taken.push(
        await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0].startTime),
      )
      if (!url) {
        weight = bytes
        banners.push(await page.evaluate(largestContent))
      }
      await page.context().close()
    }
  }
  const [home, bare] = Object.values(paints).map(median)
  console.log('First visit to the home screen')
  console.log(`  script and style  ${kB((weight.Script ?? 0) + (weight.Stylesheet ?? 0))} (aim: at most 125)`)
  console.log(`  pictures, fonts   ${kB((weight.Image ?? 0) + (weight.Font ?? 0))}`)
  console.log(
    `  first content     ${Math.round(home)} ms, ${(home / bare).toFixed(2)} × a bare page (aim: at most 1.08)`,
  )
  const banner = median(banners)
  console.log(
    `  largest content   ${Math.round(banner)} ms, ${(banner / bare).toFixed(2)} × a bare page's first (aim: at most 1.35)`,
  )
}

{
  /** The user has a look at the entries before tapping one. */
  async function openEntries() {
    const phone = await openPhone('#/pages/mine/index', standIn.tokenOf('region'))
    await phone.page.waitForLoadState('networkidle')
    await phone.page.waitForTimeout(8000)
    return phone
  }

  /** From the tap to the frame in which the screen stands, then back again. */
  const openAndClose = (page) =>
    page.evaluate(async () => {
      const frames = (count) =>
        new Promise((done) =>
          requestAnimationFrame(() => (count > 1 ? frames(count - 1).then(done) : done())),
        )
      const until = async (condition) => {
        while (!condition()) await frames(1)
      }
      const screens = () => document.querySelectorAll('.screen').length
      // An ancestor that holds nothing else has the same trimmed text as the entry itself; the
      // last match in document order is the innermost.
      const entry = [...document.querySelectorAll('.screen *')]
        .filter((one) => one.textContent.trim() === '修改密码')
        .at(-1)
      const start = performance.now()
      entry.click()
      // The old screen stays in the document beside the new one, so two screens mean that it has
      // opened, and one that it has closed again.
      await until(() => screens() === 2)
      await frames(1)
      const shown = performance.now() - start
      history.back()
      await until(() => screens() === 1)
      return shown
    })
  const firstTimes = []
  // A new context in each round makes each opening a first one; the rounds further down reuse a
  // single page instead.
  for (let i = 0; i < 5; i++) {
    const { page } = await openEntries()
    firstTimes.push(await openAndClose(page))
    await page.context().close()
  }

  const { page, phone } = await openEntries()
  const memory = async () => {
    // Garbage is collected first, so the figure shows what is still held and not what merely waits
    // to be cleared away.
    await phone.send('HeapProfiler.collectGarbage')
    return (await phone.send('Runtime.getHeapUsage')).usedSize
  }

  // The browser compiles what runs often, which takes memory of its own and comes to an end.
  for (let i = 0; i < 100; i++) await openAndClose(page)
  const before = await memory()
  const times = []
  for (let i = 0; i < 100; i++) times.push(await openAndClose(page))
  const after = await memory()
  console.log('Opening a screen')
  console.log(`  first time        ${Math.round(median(firstTimes))} ms (aim: at most 120)`)
  console.log(`  once loaded       ${Math.round(median(times))} ms (aim: under 100)`)
  console.log('Memory after opening and closing 100 screens')
  console.log(
    `  ${kB(before)} → ${kB(after)}, ${((after / before - 1) * 100).toFixed(1)} % more (aim: at most 10)`,
  )
}

{
  await build({
    logLevel: 'error',
    build: { outDir: `${outDir}/costTree`, rollupOptions: { input: 'sandbox/costTree/costTree.html' } },
  })
  const page = await browser.newPage({ viewport: { width: 375, height: 740 } })
  await page.goto(`${address}costTree/sandbox/costTree/costTree.html?nodes=2000`)
  await page.waitForSelector('.node')

  /** From the tap, in the middle of a frame, until that frame is painted. */
  const tap = (selector, text = '') =>
    page.evaluate(
      ([selector, text]) =>
        new Promise((done) => {
          const target = [...document.querySelectorAll(selector)].find((one) =>
            one.textContent.includes(text),
          )
          // The click runs inside a frame's callback. A microtask after it posts the message, and
          // messages are handled as tasks of their own, so the answer comes once the frame's
          // callbacks are done and it can be painted.
          const painted = new MessageChannel()
          requestAnimationFrame(() => {
            const start = performance.now()
            painted.port1.onmessage = () => done(performance.now() - start)
            target.click()
            queueMicrotask(() => painted.port2.postMessage(''))
          })
        }),
      [selector, text],
    )

  const times = { show: [], fold: [], unfold: [], lines: [], choose: [] }
  for (let i = 0; i < 20; i++) {
    // Odd and even rounds press different buttons, so no round repeats the press of the one
    // before.
    times.show.push(await tap('.trees button', i % 2 ? '采购选择' : '招标选择'))
    times.fold.push(await tap('.fold'))
    // The same selector finds the same first entry again, which the tap before has folded, and so
    // opens it.
    times.unfold.push(await tap('.fold'))
    times.lines.push(await tap('.node button', '清单'))
    times.choose.push(await tap('.lines-popup li'))
    // The overlay has to finish fading in before the click at the top closes the popup, and the
    // popup has to be hidden before the next round taps the tree.
    await page.waitForSelector('.van-overlay.van-fade-enter-active', { state: 'detached' })
    await page.mouse.click(100, 10)
    await page.waitForSelector('.lines-popup', { state: 'hidden' })
  }
  console.log('Taps in a cost tree of 2,000 nodes with 20 lines each (aim: under 50 ms)')
  for (const [name, taken] of Object.entries(times)) {
    console.log(`  ${name.padEnd(17)} ${Math.round(median(taken))} ms`)
  }
}

await browser.close()
await vite.close()
// close() takes no new connections but waits for open ones, so these are dropped right after it to
// let the process end.
server.close()
server.closeAllConnections()
