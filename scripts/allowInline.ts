import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/**
 * The few lines that run at the head of the page, before the client: it tells them the server's address, and allows
 * them, and no other, in the security policy.
 */
export function allowInline(): Plugin {
  let server = ''
  return {
    name: 'allow-inline',
    configResolved({ env }) {
      server = (env.VITE_SERVER_URL || '/prod-api').replace(/\/$/, '')
    },
    transformIndexHtml(page) {
      const ready = page.replace('%SERVER%', () => server)
      const [, script] = /<script>(.*?)<\/script>/s.exec(ready) ?? []
      if (!script) return ready
      const hash = createHash('sha256').update(script).digest('base64')
      return ready.replace("script-src 'self'", `$& 'sha256-${hash}'`)
    },
  }
}
