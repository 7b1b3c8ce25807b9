// Installs the locked dependencies where they are missing or out of date. Uses nothing that must be installed first.
import { spawnSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'

const root = new URL('../', import.meta.url)
const installed = new URL('node_modules/.installed-lock.json', root)
const read = (file) => {
  try {
    return readFileSync(file, 'utf8')
  } catch {
    return ''
  }
}

const lock = read(new URL('package-lock.json', root))
if (read(installed) !== lock) {
  console.log('Installing the dependencies…')
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund'], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) process.exit(status ?? 1)
  writeFileSync(installed, lock)
}
