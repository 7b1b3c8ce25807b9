import { execFileSync, spawnSync } from 'node:child_process'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** @param {string} name */
const onPath = (name) => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim()
const find = () => process.env.CHROMIUM || names.map(onPath).find(Boolean)

/** What a command begins with to run as root: nothing, or `sudo`; undefined where that is not allowed. */
function asAdministrator() {
  if (process.getuid?.() === 0) return []
  return spawnSync('sudo', ['-n', 'true']).status === 0 ? ['sudo', '-n'] : undefined
}

/** The browser for journeys, measurements and drawing. */
export function findChromium() {
  const browser = find()
  if (!browser) {
    throw new Error('No Chromium found: install it (Debian: apt install chromium), or name it in CHROMIUM.')
  }
  return browser
}

/** The same; Debian's is installed where there is none and it may be. */
export function chromium() {
  const administrator = find() ? undefined : asAdministrator()
  if (administrator && onPath('apt-get')) {
    console.log('Installing Chromium…')
    for (const command of ['update', 'install -y --no-install-recommends chromium fonts-noto-cjk']) {
      const words = [...administrator, 'apt-get', '-qq', ...command.split(' ')]
      execFileSync(words[0] ?? '', words.slice(1), { stdio: ['ignore', 'ignore', 'inherit'] })
    }
  }
  return findChromium()
}
