/*
 * Serves customers' recommendations of goods they ordered, together with comments and one level of
 * replies. A recommendation stores just the id of a suborder; its products are looked up through
 * the order lines on each read, with likes and prices fitted to the reader. Comments live inside
 * their recommendation but are served by a call of their own. New entries go into the shared list
 * in the mall's data, so the next read shows them.
 */
import type { Recommendation as SentRecommendation } from '@/api/mallApi'
import type { Account } from '../accounts'
import { customerOf } from '../partners/partners'
import { body, data, nextId, now, ok, paged, refuse, same, type Call, type StandIn } from '../standIn'
import { seenBy } from './favourites'
import { orderNamed, subOrderNamed } from './orders'
import { goodsOf, shownProduct } from './products'

interface Comment {
  id: number
  customerName: string
  createTime: string
  content: string
  starNum: number
}

interface Recommendation {
  id: number
  subOrderId: number
  title: string
  content: string
  img01: string
  starNum: number
  comments: (Comment & { children: Comment[] })[]
}

/**
 * The id becomes the second digit of the hour, so 2 gives 12:20. It has to be a single digit for
 * the time to stay valid.
 */
const comment = (id: number, customerName: string, content: string, starNum: number): Comment => ({
  id,
  customerName,
  content,
  starNum,
  createTime: `2026-12-22 1${id}:20:00`,
})

export const createRecommendations = (): Recommendation[] => [
  {
    id: 1,
    subOrderId: 20141,
    title: '仓库夜间监控终于看得清了',
    starNum: 23,
    content: '十二台摄像机半天装完，夜里车牌也看得清楚。走线整齐，师傅还教了我们怎么调取录像。',
    img01: '/files/sample/product-camera.svg',
    comments: [
      {
        ...comment(1, '唐蕾', '请问室外也能装吗？', 3),
        children: [comment(2, '林晓岚', '可以的，我们装了两台在雨棚下面。', 1)],
      },
    ],
  },
]

/** What customers recommend to each other, and what they say about it. Everybody reads it. */
export function recommendationCalls(standIn: StandIn) {
  const { app, mall, openPaths } = standIn
  const recommendations = mall.recommendations
  const named = (wanted: unknown) => recommendations.find(({ id }) => same(id, wanted))
  // Comments and replies of all recommendations share one sequence of ids, so new ids have to be
  // counted over this whole list.
  const allComments = () =>
    recommendations.flatMap(({ comments }) => comments.flatMap((one) => [one, ...one.children]))

  const record = (recommendation: Recommendation, account?: Account) => {
    // The suborder has to exist, or the record can't be built. That holds for the sample's 20141
    // as well.
    const { lines } = subOrderNamed(standIn, recommendation.subOrderId)!
    // goodsOf hands out the stored product itself, so the Set merges two variants of one product
    // into a single entry. Lines with a quote have no variant to look up and are skipped.
    const products = new Set(
      lines.flatMap((line) =>
        'quote' in line ? [] : goodsOf(mall.products, line.productBrandDetailId).product,
      ),
    )
    return {
      ...seenBy(standIn, account, '4', recommendation),
      comments: undefined,
      productSearchVos: [...products].map((product) => shownProduct(standIn, product, account)),
    }
  }

  for (const path of ['getRecommendListPage', 'getRecommendById', 'evaluate/:id'])
    openPaths.add(`/app/${path}`)

  app.get('/app/getRecommendListPage', (c) => {
    const classId = c.req.query('productClassifyId')
    // The class is known only through the products, so records are built first and filtered
    // afterwards.
    return paged(
      c,
      recommendations
        .map((one) => record(one, c.get('account')))
        .filter(
          ({ productSearchVos }) =>
            !classId || productSearchVos.some((one) => String(one.productClassifyId) === classId),
        ),
    )
  })
  app.get('/app/getRecommendById', (c) => {
    const found = named(c.req.query('id'))
    return found ? data(c, record(found, c.get('account'))) : refuse(c, '推荐不存在')
  })
  app.get('/app/evaluate/:id', (c) => {
    const comments = named(c.req.param('id'))?.comments ?? []
    // Counts each comment and its replies: one comment with one reply makes 2. Every row carries
    // this same total. An unknown recommendation gives an empty list instead of a refusal.
    const num = comments.reduce((sum, { children }) => sum + 1 + children.length, 0)
    const account = c.get('account')
    const rows = comments.map((one) => ({
      ...seenBy(standIn, account, '5', one),
      num,
      children: one.children.map((reply) => seenBy(standIn, account, '6', reply)),
    }))
    return ok(c, { rows, total: rows.length })
  })

  app.post('/app/addRecommend', async (c) => {
    const { subOrderId, title, content, ...sent } = await body<SentRecommendation>(c)
    const subOrder = subOrderNamed(standIn, subOrderId)
    const order = orderNamed(standIn, subOrder?.orderId)
    const mayRecommend = subOrder?.status === '7' && subOrder.isEvaluate === '2'
    // The state is tested first, which also rules out a missing suborder, so its id can be used
    // below. Then the order must belong to the caller.
    if (!mayRecommend || order?.sysUserId !== c.get('account').user.userId)
      return refuse(c, '当前状态不能推荐')
    if (!title || !content) return refuse(c, '请填写推荐标题和描述')
    const id = nextId(recommendations)
    const { img01 = '', img02, img03, img04, img05 } = sent
    // Picks the pictures by name, so other fields that were sent along don't get into the stored
    // recommendation.
    const pictures = { img01, img02, img03, img04, img05 }
    recommendations.unshift({
      ...pictures,
      id,
      subOrderId: subOrder.id,
      title,
      content,
      starNum: 0,
      comments: [],
    })
    return ok(c)
  })

  // Builds the entry without storing it; the caller decides whether it becomes a comment or a
  // reply. Accounts without a customer sign with their nickname.
  const write = (c: Call, content = ''): Comment => {
    const account = c.get('account')
    const customerName = customerOf(standIn, account)?.customerName ?? account.user.nickName
    return { id: nextId(allComments()), customerName, content, createTime: now(), starNum: 0 }
  }
  app.post('/app/addRecommendEvaluate', async (c) => {
    const { recommendId, content } = await body<{ recommendId: number; content: string }>(c)
    const found = named(recommendId)
    if (!found || !content) return refuse(c, '请输入评论内容')
    // New comments go to the top, whereas replies are added at the end so that they read as a
    // conversation.
    found.comments.unshift({ ...write(c, content), children: [] })
    return ok(c)
  })
  app.post('/app/addRecommendEvaluateReply', async (c) => {
    const sent = await body<{ recommendId: number; recommendEvaluateId: number; content: string }>(c)
    // Searches top-level comments alone, so the id of a reply is refused and replies never nest
    // deeper than one level.
    const above = named(sent.recommendId)?.comments.find(({ id }) => id === Number(sent.recommendEvaluateId))
    if (!above || !sent.content) return refuse(c, '请输入评论内容')
    above.children.push(write(c, sent.content))
    return ok(c)
  })
}
