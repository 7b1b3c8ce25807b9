import { execFile } from 'node:child_process'
import { existsSync } from 'node:fs'
import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { promisify } from 'node:util'
import { brotliDecompress } from 'node:zlib'
import { chromium as playwright, type Page } from 'playwright-core'

const run = promisify(execFile)
const folder = '.cache/chromium-88'
const browser = `${folder}/chromium`
const parcel = `${folder}/parcel`

/** Only a package for servers still has this browser, for Linux on Intel processors. */
async function fetchBrowser() {
  if (`${process.platform} ${process.arch}` !== 'linux x64') throw new Error('there is none for this machine')
  await mkdir(parcel, { recursive: true })
  const pack = ['pack', 'chrome-aws-lambda@5.5.0', '--silent', '--fetch-retries=0']
  const { stdout: file } = await run('npm', pack, { cwd: parcel })
  await run('tar', ['-xzf', file.trim(), 'package/bin/chromium.br'], { cwd: parcel })
  const content = await promisify(brotliDecompress)(await readFile(`${parcel}/package/bin/chromium.br`))
  // Under its name only when it is whole.
  await writeFile(`${browser}.part`, content, { mode: 0o755 })
  await rename(`${browser}.part`, browser)
  await rm(parcel, { recursive: true })
}

/** The browser of a phone that was never renewed, fetched once; nothing, and a word about it, where it cannot run. */
export async function oldChromium(): Promise<string | undefined> {
  try {
    if (!existsSync(browser)) await fetchBrowser()
    await (await playwright.launch({ executablePath: browser })).close()
    return browser
  } catch (failure) {
    console.warn(`Not tried in Chromium 88, which cannot run here: ${failure}`)
  }
}

/** The driver asks this of every element that it looks for, in a world of its own beside the page's. */
export async function addCheckVisibility(page: Page) {
  const session = await page.context().newCDPSession(page)
  const expression =
    'Element.prototype.checkVisibility = function () { return this.getClientRects().length > 0 }'
  const added: Promise<unknown>[] = []
  session.on('Runtime.executionContextCreated', ({ context }) => {
    added.push(session.send('Runtime.evaluate', { contextId: context.id, expression }))
  })
  await session.send('Runtime.enable')
  await Promise.all(added)
}
