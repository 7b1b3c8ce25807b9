import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'

/** Serves the stand-in server beside the client; a change to it takes effect at once, with fresh sample data. */
export function standIn(): Plugin {
  return {
    name: 'stand-in-server',
    apply: 'serve',
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        if (!/^\/(prod-api|appDownload|files)(\/|$)/.test(request.url ?? '')) return next()
        try {
          const { standIn } = await server.ssrLoadModule('/sandbox/server.ts')
          await getRequestListener(standIn.fetch, { overrideGlobalObjects: false })(request, response)
        } catch (failure) {
          next(failure)
        }
      })
    },
  }
}
