import { createStandIn } from '~sandbox/server'

export type Row = Record<string, unknown> & { id: number }

/** Calls a server of its own as any of the demo accounts; a refusal throws its text. */
export function startServer() {
  const server = createStandIn()
  async function call(as: string, request: string, sent?: object) {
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

  const rows = async (as: string, url: string): Promise<Row[]> =>
    (await call(as, `GET ${url}${url.includes('?') ? '&' : '?'}pageSize=100`)).rows

  return Object.assign(call, {
    setUp: server.setUp,
    records: server.records,
    /** All rows of a list. */
    rows,
    /** Agrees to what waits for this approver under the name, and passes it on to the next one. */
    async agree(as: string, name: string, resource: string, next?: number) {
      const waiting = await rows(as, '/business/approval/getApprovalList')
      const { itemId } = waiting.find((one) => String(one.name).includes(name) && one.itemStatus === '0')!
      await call(as, `POST ${resource}/approvalItemAgree`, { itemId, userId: next })
    },
  })
}
