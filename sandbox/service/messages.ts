/*
 * Carries a customer's feedback or bad review through customer service and up to four levels of
 * staff. The state is kfStatus: customer service moves it to an odd number from 3 to 9 to ask a
 * level, that level's reply moves it to the next even number, and 11 closes it. khStatus runs
 * apart from it, as the customer's side of the matter. The calls share one messages array; sees
 * decides what an account may read, find applies it before a change, and record adds names from
 * customers and projects to an answer.
 */
import { userIdOf, isStaff, type Account } from '../accounts'
import { departmentOf, isOfGroup } from '../departments'
import { customerRecord } from '../partners/customers'
import type { Evaluation } from '../mall/afterPurchase'
import { customerNamed, customerOf, type Customer } from '../partners/partners'
import { isInWarranty, isOfCustomer, projectNamed, type Project } from '../projects/projects'
import { search } from '../records'
import { body, data, nextId, now, ok, personOf, refuse, same, type StandIn } from '../standIn'
import { table } from '../table'
import { isService } from './leads'

/** Who answers for a matter in turn: each is asked at its status, and has answered at the next one. */
const levels = [
  { level: 'xmz', role: 'project', asked: 3 },
  { level: 'qyjl', role: 'area', asked: 5 },
  { level: 'dqjl', role: 'region', asked: 7 },
  { level: 'fz', role: 'deputy_manager', asked: 9 },
]

/** A customer's feedback or bad review. */
export interface Message {
  id: number
  /** "1" a bad review, "2" feedback. */
  type: string
  date: string
  customerId: number
  /** A bad review gets its project from customer service, where its order has none. */
  projectId?: number
  projectStatus?: string
  opOrderEvaluateId?: number
  /** With customer service or a level above, "1" to "10"; "11" closed. */
  kfStatus: string
  /** "1" in progress for the customer, "2" ended. */
  khStatus: string
  feedback: string
  /** Who has written it down, where that was not the customer. */
  createBy?: number
  /** The texts of customer service and, by level, who was asked, why, and the reply. */
  [field: string]: unknown
}

const samples = () =>
  table<Pick<Message, 'id' | 'projectId' | 'date' | 'feedback'>>(`
    id   | projectId | date                | feedback
    4001 | 420       | 2026-12-24 09:12:00 | 洗手台下方还有轻微渗水，请安排师傅来看一下。
    4002 | 421       | 2026-12-22 16:05:00 | 识别经常失灵，联系后两天才有人上门。
    4003 | 422       | 2026-12-21 14:30:00 | 雨后屋面东侧有积水，排水口好像偏高。
    4004 | 423       | 2026-12-18 10:20:00 | 护理台的柜门关不严。
    4005 | 424       | 2026-12-16 15:45:00 | 展厅射灯有三盏色温不一致，已经反馈过一次。
    4006 | 425       | 2026-12-14 11:05:00 | 档案柜轨道推起来很吃力。
    4007 | 426       | 2026-12-10 09:50:00 | 健身房地胶接缝翘起，有人差点绊倒。
    4008 | 427       | 2026-12-07 16:40:00 | 外立面铝板有两处划痕，一直没有更换。
    4009 | 428       | 2026-12-03 13:15:00 | 会客区的隔音达不到约定的效果。
    4010 | 429       | 2026-12-23 16:05:00 | 返修之后仍然偶尔失灵。
    4011 | 438       | 2026-11-20 10:00:00 | 冷却塔检修后现场没有清理干净。`)

export const createMessages = (): Message[] =>
  samples().map((sample, index) => {
    // The position gives the status, so the eleven samples run from "1" to "11"; moving a row
    // changes its status and all that hangs on it.
    const status = index + 1
    const opOrderEvaluateId = { 4002: 2, 4010: 3 }[sample.id]
    // At status 5, for example, the project and area levels have been asked, and only the project
    // level has a reply, since 5 is above 3 but not above 5. The closed sample shows no levels.
    const isAsked = (asked: number) => status >= asked && status < 11
    return {
      ...sample,
      type: opOrderEvaluateId ? '1' : '2',
      opOrderEvaluateId,
      customerId: 601,
      projectStatus: '2',
      kfStatus: String(status),
      khStatus: status > 9 ? '2' : '1',
      ...(status > 1 && { serviceReply: '<p>已经收到您的反馈，正在联系项目组核实。</p>' }),
      ...Object.assign(
        {},
        ...levels
          .filter(({ asked }) => isAsked(asked))
          .map(({ level, role, asked }) => ({
            [`${level}UserId`]: userIdOf(role),
            [`${level}ServiceRemark`]: '<p>客户希望本周内有明确答复。</p>',
            ...(status > asked && { [`${level}ServiceReply`]: '<p>已与客户沟通，安排复查。</p>' }),
          })),
      ),
      distanceDateTime: { 3: '剩余36小时', 5: '剩余20小时', 9: '剩余8小时' }[status] ?? '',
      timeout: status === 7 ? '已超时' : '',
    }
  })

/** What customer service writes in a message; each level adds a reply of its own. */
const texts = 'projectId projectStatus feedback complaintObject serviceReply serviceRevisit'.split(' ')

/**
 * Lets through only the listed fields, and drops null and undefined so that a field left out does
 * not erase what is stored. An empty string passes, which lets a text be cleared.
 */
const pick = (sent: Partial<Message>, fields: string[]) =>
  Object.fromEntries(
    fields.filter((field) => (sent[field] ?? undefined) !== undefined).map((field) => [field, sent[field]]),
  )

/**
 * Maps a ticked kind to the type of a sub-order. 项目组 is not among them because complaintlist adds
 * that row itself.
 */
const kinds: Record<string, string> = { 服务商: '1', 供应商: '2', 师傅: '3' }

const open = () => ({ date: now(), kfStatus: '1', khStatus: '1', timeout: '', distanceDateTime: '' })

/** Customer service looks after whoever was not content with an order. */
export function reportBadReview(
  standIn: StandIn,
  { id, subOrderId, content }: Evaluation,
  { customerId }: Customer,
) {
  // There may be no match; projectId then stays undefined until customer service sends one, which
  // texts allows.
  const project = standIn.projects.find(({ opOrderSubId }) => opOrderSubId === subOrderId)
  const { messages } = standIn.service
  messages.unshift({
    ...open(),
    id: nextId(messages),
    type: '1',
    opOrderEvaluateId: id,
    customerId,
    feedback: content,
    projectId: project?.projectId,
    projectStatus: project?.status,
  })
}

export function messageCalls(standIn: StandIn) {
  const { app, accounts, projects, bidOrders, bidOrderSubs, spotOrders, mall } = standIn
  const { messages } = standIn.service
  const resource = '/kf/kfmessagemanagement'

  // A level's userId stays in the message after its reply, so that person keeps sight of it at
  // later statuses.
  const sees = (message: Message, account: Account) =>
    isService(account) ||
    message.createBy === account.user.userId ||
    message.customerId === customerOf(standIn, account)?.customerId ||
    levels.some(({ level }) => message[`${level}UserId`] === account.user.userId)

  // Names and project data are looked up for each answer and not stored. The customer must exist,
  // while a message without a project just lacks the project's fields.
  function record(message: Message) {
    const { baileeName, baileePhone, companyName } = customerRecord(
      standIn,
      customerNamed(standIn, message.customerId)!,
    )
    const project = projectNamed(standIn, message.projectId)
    return {
      ...message,
      baileeName,
      baileePhone,
      companyName,
      projectName: project?.projectName,
      projectCode: project?.projectCode,
      orderCode: project?.orderCode,
      projectAddress: project?.address,
      ...Object.fromEntries(
        levels.map(({ level }) => [
          `${level}UserName`,
          personOf(standIn, message[`${level}UserId`])?.user.nickName,
        ]),
      ),
    }
  }

  const projectRow = (project: Project) => {
    const { projectId, projectName, projectCode, orderCode, address, status } = project
    const work = spotOrders.find((order) => order.type === '1' && order.projectId === projectId)
    return {
      projectId,
      projectName,
      projectCode,
      orderCode,
      address,
      status,
      settleStatus: work?.settleStatus,
      warrantyStatus: isInWarranty(project) ? '2' : '3',
    }
  }

  // An unknown id and a message that the account may not see both give undefined, so the callers
  // answer the same for either.
  const find = (id: unknown, account: Account) =>
    messages.find((message) => same(message.id, id) && sees(message, account))

  app.get(`${resource}/list`, (c) =>
    search(c, messages.filter((message) => sees(message, c.get('account'))).map(record)),
  )

  // The digits pattern keeps this route from taking a path such as busProjectList, registered
  // below, for an id.
  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const message = find(c.req.param('id'), c.get('account'))
    if (!message) return refuse(c, '消息不存在')
    return data(c, {
      ...record(message),
      busProjectList: projects.filter(({ customerId }) => customerId === message.customerId).map(projectRow),
      opOrderEvaluate: mall.evaluations.find(({ id }) => id === message.opOrderEvaluateId),
    })
  })

  app.get(`${resource}/busProjectList`, (c) => {
    const rows = projects.filter((project) => isOfGroup(project, c.get('account'))).map(projectRow)
    return ok(c, { rows, total: rows.length })
  })

  // Offers a customer the same projects that the post call accepts from one: their own, with
  // status "2".
  app.get(`${resource}/getMyFinishProjectList`, (c) =>
    data(
      c,
      projects
        .filter((project) => project.status === '2' && isOfCustomer(standIn, project, c.get('account')))
        .map(({ projectId, projectName }) => ({ projectId, projectName })),
    ),
  )

  /** Who has worked on the project, of the ticked kinds. */
  app.get(`${resource}/complaintlist`, (c) => {
    const { projectId, complaint = '' } = c.req.query()
    const project = projectNamed(standIn, projectId)
    if (!project || !isStaff(c.get('account'))) return refuse(c, '项目不存在')
    const ticked = complaint.split(',')
    const { nickName, phonenumber } = personOf(standIn, project.directorId)!.user
    const orders = bidOrders.filter((order) => order.projectId === project.projectId).map(({ id }) => id)
    const parties = bidOrderSubs
      .filter(({ bidOrderId, status }) => orders.includes(bidOrderId) && status === '5')
      .filter(({ type }) => ticked.some((kind) => kinds[kind] === type))
      .map(({ zbdx, lb, lxr, lxdh }) => ({ zbdx, lb, lxr, lxdh }))
    const group = {
      zbdx: departmentOf(project.areaDeptId)!.deptName,
      lb: '项目组',
      lxr: nickName,
      lxdh: phonenumber,
    }
    // With complaint as "项目组,服务商" the answer is the group's row, followed by the project's
    // sub-orders of type "1" with status "5".
    return data(c, [...(ticked.includes('项目组') ? [group] : []), ...parties])
  })

  app.get(`${resource}/getApproveUserList`, (c) => {
    const { projectId, kfStatus } = c.req.query()
    // A message has its status from the day on which it was saved.
    if (!kfStatus) return refuse(c, '请先保存消息，再升级片区')
    const project = projectNamed(standIn, projectId)
    // The status that would follow picks the level: 1 and 2 both lead to 3, the project level, and
    // 4 leads to 5, the area. From 3 it would be 4 and from 10 it would be 11, which no level has,
    // so the answer then carries no list.
    const next = levels.find(({ asked }) => asked === Math.max(2, Number(kfStatus)) + 1)
    if (!project || !next) return ok(c)
    return data(
      c,
      accounts
        .filter((account) => account.roles.includes(next.role) && isOfGroup(project, account))
        .map(({ user: { userId, nickName } }) => ({ userId, nickName })),
    )
  })

  app.post(resource, async (c) => {
    const sent = await body<Message & { orderId: number }>(c)
    const account = c.get('account')
    const project = projectNamed(standIn, sent.orderId ?? sent.projectId)
    const isOwn = project && isOfCustomer(standIn, project, account)
    // A customer may report on their own project only once it has status "2"; anybody else must
    // belong to its group, whatever the status.
    if (!project || !(isOwn ? project.status === '2' : isOfGroup(project, account)))
      return refuse(c, '项目不存在')
    const id = nextId(messages)
    // The order of the spreads matters: sent texts may replace the default feedback and
    // projectStatus, but the fields after them win, so the sender cannot choose the message's
    // status, customer or id.
    messages.unshift({
      feedback: '',
      projectStatus: project.status,
      ...pick(sent, texts),
      ...open(),
      id,
      type: '2',
      customerId: project.customerId,
      projectId: project.projectId,
      ...(!isOwn && { createBy: account.user.userId }),
    })
    return data(c, id)
  })

  app.put(resource, async (c) => {
    const sent = await body<Message>(c)
    const account = c.get('account')
    const message = find(sent.id, account)
    if (!message) return refuse(c, '消息不存在')
    // A missing kfStatus becomes NaN, which equals no status, so both branches below refuse it.
    const [from, to] = [Number(message.kfStatus), Number(sent.kfStatus)]
    const asked = levels.find((one) => one.asked === from)
    const next = levels.find((one) => one.asked === to)

    if (asked) {
      const isTheirs = message[`${asked.level}UserId`] === account.user.userId
      // Whoever is asked can only answer: from 3 the sole step is to 4, and only for the person
      // named in the message.
      if (!isTheirs || to !== from + 1) return refuse(c, '当前状态不能进行该操作')
      const reply = pick(sent, [...texts, `${asked.level}ServiceReply`])
      Object.assign(message, reply, { [`${asked.level}ServiceReplyTime`]: now(), distanceDateTime: '' })
    } else {
      // Customer service either saves without moving or asks the next level: from 1 or 2 to 3,
      // from 4 to 5, and so on up to 9. After 10 there is no level, so only saving is left here
      // and close2 has to end the matter.
      const isNext = next && to === Math.max(2, from) + 1
      if (!isService(account) || from === 11 || (to !== from && !isNext))
        return refuse(c, '当前状态不能进行该操作')
      const forNext = isNext ? [`${next.level}UserId`, `${next.level}ServiceRemark`] : []
      // Without a userId nobody would pass the isTheirs check at the new status, and the message
      // would be stuck there.
      if (forNext.some((field) => !sent[field])) return refuse(c, '请选择处理人并填写备注')
      Object.assign(message, pick(sent, [...texts, ...forNext]))
      if (isNext) message.distanceDateTime = '剩余48小时'
    }
    message.kfStatus = String(to)
    return ok(c)
  })

  /** The customer's word that the matter is over. */
  app.put(`${resource}/close`, async (c) => {
    const account = c.get('account')
    const message = find((await body(c)).id, account)
    // Being able to see the message is not enough. An account without a customer compares
    // undefined with customerId and is refused.
    if (!message || message.customerId !== customerOf(standIn, account)?.customerId)
      return refuse(c, '消息不存在')
    // kfStatus stays as it is, so customer service can go on working on the message.
    message.khStatus = '2'
    return ok(c)
  })

  app.put(`${resource}/close2`, async (c) => {
    const sent = await body<Message>(c)
    const message = find(sent.id, c.get('account'))
    if (!message || !isService(c.get('account'))) return refuse(c, '消息不存在')
    // Closes from whatever status, saving the last texts in the same step; khStatus is left as the
    // customer has it.
    Object.assign(message, pick(sent, texts), { kfStatus: '11', distanceDateTime: '' })
    return ok(c)
  })
}
