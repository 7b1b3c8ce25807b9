import type { SpotOrderWork } from '@/api/spotOrderWorkApi'
import type { WorkSignin } from '@/api/workSigninApi'
import type { Account } from '../accounts'
import { bidOrderNamed } from '../bidding/orders'
import { partyOf } from '../partners/partners'
import { body, data, now, ok, paged, refuse, type Call, type StandIn } from '../standIn'
import {
  beginWork,
  seesSpotOrder,
  shareOf,
  spotOrderNamed,
  spotOrderRecord,
  worksOn,
  type SpotOrder,
} from './spotOrders'

/** A worker who is bound to an order on site. */
export interface SiteWorker extends SpotOrderWork {
  id: number
  spotOrderId: number
  workerId: number
  idNo: string
  address: string
  qianming: string
  needSignatureFile: string
}

export interface SignIn extends WorkSignin {
  id: number
  spotOrderId: number
  workerId: number
  createTime: string
}

/** The worker of the samples: bound to the repairs under way and to the large renovation. */
export const createSiteWorkers = (): SiteWorker[] =>
  [4081, 4421, 4431, 4441, 4451, 4461, 4471, 4481, 4491, 4501].map((spotOrderId, index) => ({
    id: index + 1,
    spotOrderId,
    workerId: 721,
    workerName: '马师傅',
    phone: '13800000115',
    position: '技工',
    work: '电工',
    idNo: '31011519850612401X',
    address: '上海市浦东新区周浦镇',
    qianming: '',
    needSignatureFile: '/files/sample/safety-rules.pdf',
  }))

/** Whoever has an order's code can do its work, if the order is one that workers can be bound to. */
export const mayBind = (standIn: StandIn, { type }: SpotOrder, account: Account) =>
  type !== '1' && partyOf(standIn, account)?.type === '3'

/** Workers are bound to an order by its code, and sign in and out each day. */
export function workerCalls(standIn: StandIn) {
  const { app, siteWorkers, signIns } = standIn

  app.get('/spot/spotorderwork/list', (c) => {
    // Without an order nobody's identity card is listed.
    const order = spotOrderNamed(standIn, c.req.query('spotOrderId'))
    // An order that is missing or hidden from the user gives an empty page, not a refusal.
    const isVisible = order && seesSpotOrder(standIn, order, c.get('account'))
    return paged(c, isVisible ? siteWorkers.filter(({ spotOrderId }) => spotOrderId === order.id) : [])
  })

  /** The signed-in worker, for an order to be bound to. */
  const workerFor = (c: Call, order: SpotOrder | undefined) =>
    order && mayBind(standIn, order, c.get('account')) ? partyOf(standIn, c.get('account')) : undefined
  // Strict comparison needs numbers, so callers pass the order found and the party's typeId, not
  // text from the request.
  const bindingOf = (order: SpotOrder, workerId: number) =>
    siteWorkers.find((one) => one.spotOrderId === order.id && one.workerId === workerId)

  // Fills the form before binding. The worker need not see the order yet, since it is the binding
  // that brings this, so just three project fields are taken from the full record.
  app.get('/spot/spotorderwork/spotOrderId', (c) => {
    const order = spotOrderNamed(standIn, c.req.query('spotOrderId'))
    const party = workerFor(c, order)
    if (!party || !order) return refuse(c, '只有师傅可以绑定该工单')
    const { projectCode, projectName, projectAddress } = spotOrderRecord(standIn, order, c.get('account'))
    const share = shareOf(standIn, order)
    const { nickName, phonenumber } = c.get('account').user
    return data(c, {
      spotOrderId: order.id,
      projectCode,
      projectName,
      projectAddress,
      companyName: share?.zbdx,
      baileeName: share?.lxr,
      baileePhone: share?.lxdh,
      workerName: nickName,
      phone: phonenumber,
      bindingBoolean: bindingOf(order, party.typeId) !== undefined,
    })
  })

  app.post('/spot/spotorderwork', async (c) => {
    const { spotOrderId, position, work, qianming = '', needSignatureFile = '' } = await body<SiteWorker>(c)
    const order = spotOrderNamed(standIn, spotOrderId)
    const party = workerFor(c, order)
    if (!party || !order) return refuse(c, '只有师傅可以绑定该工单')
    // Binding ends once the work is finished; an order that was given back has an empty status and
    // is refused as well.
    if (!['1', '2'].includes(order.constructionStatus)) return refuse(c, '工单已完工')
    if (!position || !work) return refuse(c, '请选择职位和工种')
    const { user, userExtend } = c.get('account')
    const worker = standIn.partners.workers.find(({ workerId }) => workerId === party.typeId)!
    // Just these fields come from the request; name, phone, identity number and address are taken
    // from the account and the worker's own record.
    const chosen = { position, work, qianming, needSignatureFile }
    const bound = bindingOf(order, party.typeId)
    // Binding again updates the existing row and keeps its id, so a worker has one row for each
    // order. A signature or file left out becomes empty.
    if (bound) Object.assign(bound, chosen)
    else
      siteWorkers.unshift({
        id: siteWorkers.length + 1,
        spotOrderId: order.id,
        workerId: party.typeId,
        ...chosen,
        workerName: user.nickName,
        phone: user.phonenumber,
        idNo: worker.idNo,
        address: userExtend.address,
      })
    return ok(c)
  })

  app.get('/business/bussignaturefile/byType', (c) =>
    data(c, { type: c.req.query('type'), fileUrl: '/files/sample/safety-rules.pdf' }),
  )

  /** The order that the user may sign in on. */
  const signInOrder = (c: Call, id: unknown) => {
    // A worker who was awarded the order passes without a binding row; others need one.
    const order = spotOrderNamed(standIn, id)
    return order && worksOn(standIn, order, c.get('account')) ? order : undefined
  }

  // Repairs are short: only a renovation has something to study each day.
  app.get('/spot/worksignin/videoOrfile', (c) => {
    const order = signInOrder(c, c.req.query('spotOrderId'))
    if (!order) return refuse(c, '您未绑定该工单')
    // The study material hangs on the bid order, reached through the party's share. An order
    // without a share, such as an upstream one, gives an empty list.
    const bidOrder = bidOrderNamed(standIn, shareOf(standIn, order)?.bidOrderId)
    if (order.projectType !== '1' || !bidOrder) return data(c, [])
    const { ehsSelectList = [] } = JSON.parse(bidOrder.zbData) as {
      ehsSelectList?: { videoUrl: string; fileUrl: string }[]
    }
    // Just the first entry counts, and it yields up to two links: with a video but an empty
    // fileUrl the answer holds one.
    const urls = ehsSelectList.slice(0, 1).flatMap(({ videoUrl, fileUrl }) => [videoUrl, fileUrl])
    return data(
      c,
      urls.filter(Boolean).map((url) => ({ url })),
    )
  })

  app.post('/spot/worksignin', async (c) => {
    const { spotOrderId, type, clockImg, latitude, longitude, address } = await body<SignIn>(c)
    const order = signInOrder(c, spotOrderId)
    if (!order) return refuse(c, '您未绑定该工单')
    if (!clockImg) return refuse(c, '打卡拍照不能为空')
    signIns.unshift({
      id: signIns.length + 1,
      spotOrderId: order.id,
      type,
      clockImg,
      latitude,
      longitude,
      address,
      workerId: partyOf(standIn, c.get('account'))!.typeId,
      createTime: now(),
    })
    // Runs at each sign-in, but only status "1" becomes "2", on this order and the upstream one,
    // so later sign-ins leave both as they are.
    beginWork(standIn, order)
    return ok(c)
  })
}
