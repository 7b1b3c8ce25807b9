/*
 * Keeps each user's past searches in the shared mall.searches and serves them beside a fixed list
 * of hot ones. Posted names pass through rememberSearch, which puts the newest first, so the
 * reading route only has to filter by user.
 */
import type { Account } from '../accounts'
import { bodyRows, ok, paged, type StandIn } from '../standIn'

export interface Search {
  userId: number
  name: string
}

/** The latest search stands first, and each only once. */
export function rememberSearch({ mall }: StandIn, account: Account | undefined, name: string) {
  if (!account || !name) return
  const { userId } = account.user
  mall.searches = [
    { userId, name },
    ...mall.searches.filter((one) => one.userId !== userId || one.name !== name),
  ]
}

export function searchCalls(standIn: StandIn) {
  const { app, openPaths, mall } = standIn

  openPaths.add('/app/hotSearchList')
  app.get('/app/hotSearchList', (c) =>
    paged(
      c,
      ['平板灯', '灭火器', '摄像机', '门禁', '滤网', '洗地机'].map((name) => ({ name })),
    ),
  )
  app.get('/app/lastSearchList', (c) =>
    paged(
      c,
      mall.searches.filter(({ userId }) => userId === c.get('account').user.userId),
    ),
  )
  app.post('/app/addLastSearch', async (c) => {
    const searches = await bodyRows<{ name: string }>(c)
    // Remembering puts a name in front, so the last one handled leads. Sent a, b, the loop takes
    // b, then a, and the list again reads a, b.
    for (const { name } of searches.reverse()) rememberSearch(standIn, c.get('account'), name)
    return ok(c)
  })
}
