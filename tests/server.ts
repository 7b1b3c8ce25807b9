import { createStandIn } from '~sandbox/server'

/** Calls a server of its own as any of the demo accounts; a refusal throws its text. */
export function startServer() {
  const server = createStandIn()
  return async function call(as: string, request: string, sent?: object) {
    const [method = 'GET', url = ''] = request.split(' ')
    const answer = await server.fetch(
      new Request(`http://localhost/prod-api${url}`, {
        method,
        headers: { Authorization: `Bearer ${server.tokenOf(as)}`, 'Content-Type': 'application/json' },
        body: sent && JSON.stringify(sent),
      }),
    )
    const reply = await answer.json()
    if (reply.code !== 200) throw new Error(reply.msg)
    return reply
  }
}
