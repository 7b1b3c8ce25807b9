import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { chromium as playwright, type Browser } from 'playwright-core'
import { createServer, type ViteDevServer } from 'vite'
import { beforeAll, expect } from 'vitest'
import { findChromium } from '../../scripts/chromium.mjs'
import { addCheckVisibility } from './oldChromium'
import type { createStandIn } from '~sandbox/server'

type FilePayload = { name: string; mimeType: string; buffer: Buffer }

interface Browsing {
  browser: Browser
  server: ViteDevServer
  /** The client's page. */
  address: string
}

const started = new Map<string | undefined, Promise<Browsing>>()
let browsing: Browsing

/** How long a journey may stand still, in milliseconds. */
const patience = 150_000
let standstill: ReturnType<typeof setTimeout> | undefined

/** Not every call has a limit of its own. Without its phones the one that waits fails, and the report shows its line. */
function goOn() {
  clearTimeout(standstill)
  standstill = setTimeout(() => {
    for (const phone of browsing.browser.contexts()) void phone.close()
  }, patience)
  standstill.unref()
}

async function start(olderBrowser?: string): Promise<Browsing> {
  const publicDir = '.cache/journeys/built'
  if (olderBrowser) {
    const env = { ...process.env, NODE_ENV: 'production' }
    await promisify(execFile)('npx', ['vite', 'build', '--outDir', publicDir, '--emptyOutDir'], { env })
  }
  const server = await createServer({
    logLevel: 'error',
    // Apart from a server that a developer has running, and from the other workers'.
    cacheDir: `.cache/journeys/${process.env.VITEST_POOL_ID}${olderBrowser ? '-built' : ''}`,
    server: { port: 0, host: '127.0.0.1', watch: null },
    ...(olderBrowser && { publicDir }),
  })
  const browser = await playwright.launch({
    executablePath: olderBrowser ?? findChromium(),
    args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
  })
  await server.listen()
  const [root] = server.resolvedUrls!.local
  return { browser, server, address: olderBrowser ? `${root}index.html` : root! }
}

/**
 * The client with its stand-in server and a real browser, started once for all journeys of a worker; each file has
 * fresh data. An older browser gets the client as it is built, since only that speaks to older phones.
 */
export function startBrowser(olderBrowser?: string) {
  beforeAll(async () => {
    if (!started.has(olderBrowser)) started.set(olderBrowser, start(olderBrowser))
    browsing = await started.get(olderBrowser)!
    browsing.server.environments.ssr.moduleGraph.invalidateAll()
  }, 300_000)
}

/**
 * A phone at an address, signed in as a demo account or as a visitor. `problems` collects what the console says.
 * `const { tap, see } = await openPhone('/design/zxd/shenpi?role=region', 'region')`
 */
export async function openPhone(url: string, as?: string, timezoneId = 'Asia/Shanghai') {
  goOn()
  const { browser, server, address } = browsing
  const context = await browser.newContext({
    viewport: { width: 375, height: 740 },
    hasTouch: true,
    isMobile: true,
    timezoneId,
  })
  if (as) {
    const { standIn } = (await server.ssrLoadModule('/sandbox/server.ts')) as {
      standIn: ReturnType<typeof createStandIn>
    }
    // Only once: signing out must last through a reload.
    await context.addInitScript((token) => {
      if (window !== top) return
      if (!sessionStorage.getItem('started')) localStorage.setItem('App-Token', token)
      sessionStorage.setItem('started', 'yes')
    }, standIn.tokenOf(as))
  }
  context.setDefaultTimeout(60_000)
  const page = await context.newPage()
  const problems: string[] = []
  page.on('pageerror', (error) => problems.push(String(error)))
  page.on('console', (message) => {
    if (message.type() === 'error' || message.type() === 'warning') problems.push(message.text())
  })
  await page.goto(`${address}#${url}`)
  if (browser.version().startsWith('88.')) await addCheckVisibility(page)
  await page.waitForSelector('.screen')
  const named = (text: string) => page.getByText(text, { exact: true }).filter({ visible: true }).last()
  /** Taps the button that reads so, or else the tab, row or field. */
  async function tap(text: string) {
    goOn()
    const plain = text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
    // The browser reads an icon as a letter.
    const name = new RegExp(`^[\\s\\uE000-\\uF8FF]*${plain}$`)
    const button = page.getByRole('button', { name }).filter({ visible: true }).last()
    const tab = page.getByRole('tab', { name: text, exact: true }).filter({ visible: true }).last()
    await button.or(named(text)).first().waitFor()
    // What still slides in is missed, as by a finger.
    await page.waitForFunction(
      () => !document.querySelector('[class*=-enter-active], [class*=-leave-active]'),
    )
    await ((await button.count()) ? button : (await tab.count()) ? tab : named(text)).tap()
  }
  async function pick(label: string, entry?: string) {
    await tap(label)
    if (entry) await tap(entry)
    await tap('确认')
    await page.locator('.van-picker:visible').waitFor({ state: 'hidden' })
  }
  return {
    page,
    problems,
    tap,
    /** Types into the field with this placeholder. */
    fill: (placeholder: string, value: string) =>
      page.getByPlaceholder(placeholder).filter({ visible: true }).last().fill(value),
    /** Opens the picker of a field and takes the named entry, or else what it offers first. */
    pick,
    /** Taps a button in the first row that tells of this record. */
    tapIn: (record: string, button: string) =>
      page
        .locator('.row:visible')
        .filter({ hasText: record })
        .first()
        .getByRole('button', { name: button, exact: true })
        .tap(),
    /** Taps what asks for a file, and picks this one. */
    async attach(button: string, file: string | FilePayload = 'sandbox/assets/documents/contract.pdf') {
      const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(button)])
      await chooser.setFiles(file)
    },
    /** Gives every upload of a form a file. */
    async attachAll() {
      const files = page.locator('.file:visible')
      const uploads = page.getByRole('button', { name: '添加文件' })
      await uploads.first().waitFor()
      for (let left = await uploads.count(); left; left--) {
        const before = await files.count()
        const [chooser] = await Promise.all([page.waitForEvent('filechooser'), uploads.last().tap()])
        await chooser.setFiles('docs/client.png')
        await files.nth(before).waitFor()
      }
    },
    /** Waits until the page shows the text. */
    see: (text: string) => page.getByText(text).filter({ visible: true }).first().waitFor(),
  }
}

/** Agrees to the first that waits for this approver under the name. */
export async function agree(approver: string, name: string) {
  const { page, tap, pick, see, problems } = await openPhone(`/design/zxd/shenpi?role=${approver}`, approver)
  await page.locator('.approval--waiting').filter({ hasText: name }).first().getByText(name).tap()
  await tap('同意')
  await page.getByRole('button', { name: '提交', exact: true }).waitFor()
  if (await page.getByPlaceholder('请选择审批人').isVisible()) await pick('审批人')
  await tap('提交')
  await tap('确定')
  await see('审核成功')
  expect(problems).toEqual([])
}
