import { execFileSync, spawnSync } from 'node:child_process'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** @param {string} name */
const onPath = (name) => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim()
const find = () => process.env.CHROMIUM || names.map(onPath).find(Boolean)

/** The browser for journeys, measurements and drawing; Debian's is installed where there is none and it may be. */
export function chromium() {
  const found = find()
  if (found) return found
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    console.log('Installing Chromium…')
    const quietly = { stdio: /** @type {const} */ (['ignore', 'ignore', 'inherit']) }
    execFileSync('apt-get', ['update', '-qq'], quietly)
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], quietly)
    const installed = find()
    if (installed) return installed
  }
  throw new Error('No Chromium found: install it (Debian: apt install chromium), or name it in CHROMIUM.')
}
