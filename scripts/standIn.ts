import { getRequestListener } from '@hono/node-server'
import type { Plugin, ViteDevServer } from 'vite'

/** Serves the stand-in server beside the client while developing; a change to it takes effect at once. */
export function standIn(): Plugin {
  return {
    name: 'stand-in-server',
    apply: 'serve',
    configureServer(server: ViteDevServer) {
      if (process.env.VITEST) return
      let made: unknown
      let listener: ReturnType<typeof getRequestListener> | undefined
      server.middlewares.use(async (request, response, next) => {
        if (!/^\/(prod-api|appDownload|files)(\/|$)/.test(request.url ?? '')) return next()
        try {
          const { createStandIn } = await server.ssrLoadModule('/sandbox/server.ts')
          if (createStandIn !== made) {
            made = createStandIn
            listener = getRequestListener(createStandIn().fetch)
          }
          await listener!(request, response)
        } catch (failure) {
          next(failure)
        }
      })
    },
  }
}
