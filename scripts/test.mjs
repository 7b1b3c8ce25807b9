// Runs the static checks beside the tests: `npm test`. What follows it goes to the tests: `npm test -- tests/account`.
import { spawn } from 'node:child_process'

const checks = {
  'Type check': 'vue-tsc --noEmit --incremental --tsBuildInfoFile .cache/types',
  Lint: 'eslint --cache --cache-location .cache/eslint .',
  'Lint by types': 'eslint --config scripts/lintTypes.js src sandbox tests',
  Format: 'prettier --check --log-level warn --cache --cache-location .cache/prettier .',
}

/** @param {string} command @param {'pipe' | 'inherit'} output */
const run = (command, output) =>
  new Promise((resolve) => {
    const child = spawn(command, { shell: true, stdio: ['ignore', output, output] })
    let text = ''
    child.stdout?.on('data', (part) => (text += part))
    child.stderr?.on('data', (part) => (text += part))
    child.on('close', (code) => resolve({ passed: code === 0, text }))
  })

const words = process.argv.slice(2).map((word) => JSON.stringify(word))
const tests = run(['vitest run', ...words].join(' '), 'inherit')
const results = Object.entries(checks).map(async ([name, command]) => ({
  name,
  ...(await run(command, 'pipe')),
}))

// After the tests, so that neither report interrupts the other.
let { passed } = await tests
for (const result of await Promise.all(results)) {
  console.log(`${result.name}: ${result.passed ? 'passed' : 'FAILED'}`)
  if (result.text) console.log(result.text)
  passed &&= result.passed
}
process.exitCode = passed ? 0 : 1
