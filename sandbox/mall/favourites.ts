import type { Account } from '../accounts'
import { body, ok, type StandIn } from '../standIn'

/** What somebody likes or follows: their user id, the kind of the record and its id. */
const mark = (account: Account | undefined, kind: string, id: unknown) =>
  [account?.user.userId, kind, id].join('/')

/** Kinds of likes are "1" a product, "4" a recommendation, "5" its comments, "6" their replies, "7" a case. */
export const seenBy = <Row extends { id: number; starNum?: number }>(
  { mall }: StandIn,
  account: Account | undefined,
  kind: string,
  row: Row,
) => ({
  ...row,
  starNum:
    (row.starNum ?? 0) + [...mall.favourites].filter((one) => one.endsWith(`/${kind}/${row.id}`)).length,
  starWhether: mall.favourites.has(mark(account, kind, row.id)),
  attention: mall.favourites.has(mark(account, 'follow', row.id)),
})

export function favouriteCalls({ app, mall }: StandIn) {
  const turn = (favourite: string) => mall.favourites.delete(favourite) || mall.favourites.add(favourite)

  app.post('/app/updateStar', async (c) => {
    const { type = '', dataId } = await body<{ type: string; dataId: unknown }>(c)
    turn(mark(c.get('account'), type, dataId))
    return ok(c)
  })
  app.post('/app/addProductAttention', async (c) => {
    const { productId } = await body(c)
    turn(mark(c.get('account'), 'follow', productId))
    return ok(c)
  })
}
