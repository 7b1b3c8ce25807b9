/*
 * Serves the older repairs and renovations and moves a repair through its statuses. Single
 * projects are found through `olderProjectNamed`, which hides what the account may not see. Each
 * repair call is a `Step` in a table, and `take` checks project, party and status before running
 * it. Provider and customer alternate: the provider books (1 to 2) and reports pictures, the
 * customer confirms the visit (2 to 3) and the finished work (3 to 4); at 1 the provider may also
 * return the repair. The steps change the objects in `olderProjects` directly.
 */
import type { BusProject } from '@/api/busProjectApi'
import { isStaff, userIdOf, type Account } from '../accounts'
import { isAvailable } from '../partners/partners'
import { search } from '../records'
import { body, data, nextId, now, ok, personOf, refuse, same, type Call, type StandIn } from '../standIn'
import { table } from '../table'
import type { RepairInquiry } from './inquiries'

/** A repair or a renovation of the first generation, apart from the projects that are tendered. */
export interface OlderProject extends BusProject {
  projectId: number
  /** 0 repair, 1 renovation. */
  projectType: number
  /** Of a repair: 0 to dispatch, 1 to book, 2 to visit, 3 to accept, 4 done, 5 returned. */
  status: number
  customerUserId: number
  serviceUserId: number
  /** The provider's worker, once chosen. */
  workerUserId?: number
  /** The pictures of the visit and of the finished work, which the customer confirms. */
  startImgs?: string
  finishImgs?: string
}

/**
 * Spread into each project, so whatever differs must come after it, as `customerUserId` does in
 * `startRepair`.
 */
const common = {
  deptId: 301,
  projectDirectorName: '孙立群',
  projectDirectorPhone: '13800000108',
  contactsName: '林晓岚',
  contactsPhone: '13800000101',
  contactsAddress: '上海市浦东新区世纪大道100号',
  address: '上海市浦东新区世纪大道100号',
  customerUserId: userIdOf('customer'),
  serviceUserId: userIdOf('service'),
}

export const createOlderProjects = (): OlderProject[] =>
  table<
    Pick<OlderProject, 'projectId' | 'projectType' | 'status' | 'projectName' | 'startTime' | 'endTime'>
  >(`
    projectId | projectType | status | projectName              | startTime           | endTime
    1         | 0           | 0      | 会议室插座维修           | 2026-12-28 09:00:00 | 2026-12-29 18:00:00
    2         | 0           | 1      | 茶水间水槽漏水维修       | 2026-12-27 09:00:00 | 2026-12-28 18:00:00
    3         | 0           | 2      | 前台空调不制冷维修       | 2026-12-26 13:30:00 | 2026-12-27 18:00:00
    4         | 0           | 3      | 办公区网络面板更换       | 2026-12-24 10:00:00 | 2026-12-25 18:00:00
    5         | 0           | 4      | 走廊防火门闭门器维修     | 2026-12-10 09:00:00 | 2026-12-11 18:00:00
    6         | 0           | 5      | 洗手间感应龙头维修       | 2026-12-08 14:00:00 | 2026-12-09 18:00:00
    11        | 1           | 1      | 二层办公区改造           | 2026-12-01 09:00:00 | 2027-01-20 18:00:00`).map(
    (project) => ({
      ...project,
      ...common,
      ...codesOf(project.projectId),
      // Reported by the provider: the customer can go on from here.
      startImgs: '/files/sample/case-pantry.svg',
      finishImgs: '/files/sample/case-corridor.svg',
    }),
  )

/**
 * Project 11 gives FW202612011 and XM202612011; an id above 999 is not cut, the codes just grow
 * longer.
 */
const codesOf = (projectId: number) => {
  const number = String(projectId).padStart(3, '0')
  return { orderCode: `FW202612${number}`, projectCode: `XM202612${number}` }
}

/** The work that a customer has ordered by agreeing to a quote. */
export function startRepair({ olderProjects }: StandIn, inquiry: RepairInquiry) {
  const projectId = nextId(olderProjects, 'projectId')
  // `common` already names a provider, so the repair starts at 1, to book, and not at 0. No
  // pictures are set, which makes the customer's confirmations wait for the provider's reports.
  // The end equals the requested start until `yanshouConfirm` writes the actual time.
  olderProjects.unshift({
    projectId,
    projectType: 0,
    status: 1,
    projectName: inquiry.demand?.slice(0, 20),
    startTime: inquiry.startTime,
    endTime: inquiry.startTime,
    ...common,
    ...codesOf(projectId),
    customerUserId: inquiry.customerUserId,
  })
}

const isCustomerOf = (project: OlderProject, { user }: Account) => project.customerUserId === user.userId
/**
 * `workerUserId` is missing until `distributionSPWorker` sets it; from then on the worker may see
 * the project and take the provider's steps.
 */
const isProviderOf = (project: OlderProject, { user }: Account) =>
  [project.serviceUserId, project.workerUserId].includes(user.userId)

/** The project that the call names, for whom it may concern. */
export const olderProjectNamed = ({ olderProjects }: StandIn, c: Call, projectId: unknown) =>
  olderProjects.find((one) => same(one.projectId, projectId) && sees(one, c.get('account')))

const sees = (project: OlderProject, account: Account) =>
  isStaff(account) || isCustomerOf(project, account) || isProviderOf(project, account)

export function olderProjectCalls(standIn: StandIn) {
  const { app, olderProjects, partners } = standIn

  app.get('/bus/project/getList', (c) =>
    search(
      c,
      olderProjects.filter((one) => sees(one, c.get('account'))),
    ),
  )
  for (const resource of ['/bus/project', '/bus/project_gz/getProjectGZ']) {
    // The pattern admits digits only, so `/bus/project/getList` is not taken for an id.
    app.get(`${resource}/:id{[0-9]+}`, (c) => {
      const project = olderProjectNamed(standIn, c, c.req.param('id'))
      return project ? data(c, project) : refuse(c, '项目不存在')
    })
  }

  // Worked out anew on each call, so the public list and the check in `distributionSPWorker` both
  // follow the present availability.
  const workers = () =>
    partners.workers
      .filter((worker) => isAvailable(standIn, worker))
      .map(({ userId }) => personOf(standIn, userId)!.user)
      .map((user) => ({ ...user, userName: user.nickName }))
  app.get('/common/public/serviceWorkerlist', (c) => data(c, workers()))

  /** One step of a repair: whose it is, at which status, and what it changes; a text refuses it. */
  interface Step {
    of: typeof isCustomerOf
    at: number
    /**
     * A step must return its refusal before it changes anything, as `take` rolls nothing back.
     */
    run(project: OlderProject, sent: Record<string, string>): string | void
  }
  const take = (c: Call, { of, at, run }: Step, sent: Record<string, string>) => {
    const project = olderProjectNamed(standIn, c, sent.projectId)
    if (!project || project.projectType !== 0) return refuse(c, '项目不存在')
    // Staff see each project but are turned away here unless they are the party that the step
    // belongs to.
    if (!of(project, c.get('account'))) return refuse(c, '没有权限，请联系管理员授权', 403)
    // Each step has one starting status, so a confirmation sent twice is refused the second time.
    if (project.status !== at) return refuse(c, '当前状态不能进行此操作')
    const refusal = run(project, sent)
    return refusal ? refuse(c, refusal) : ok(c)
  }

  const reports: Record<string, Step> = {
    yuyue: {
      of: isProviderOf,
      at: 1,
      run(project, { nodeTime }) {
        if (!nodeTime) return '请选择预约时间'
        Object.assign(project, { status: 2, startTime: nodeTime })
      },
    },
    distributionSPWorker: {
      of: isProviderOf,
      at: 1,
      // The status stays at 1, so another worker can be chosen until the visit is booked.
      run(project, { userId }) {
        const worker = workers().find((one) => same(one.userId, userId))
        if (!worker) return '师傅不存在'
        project.workerUserId = worker.userId
      },
    },
    shangmen: {
      of: isProviderOf,
      at: 2,
      // Only the picture is stored; the status remains 2 until `shangmenConfirm`, and a second
      // report replaces the first.
      run(project, { nodeImgs }) {
        if (!nodeImgs) return '请上传开工图片'
        project.startImgs = nodeImgs
      },
    },
    yanshou: {
      of: isProviderOf,
      at: 3,
      run(project, { nodeImgs }) {
        if (!nodeImgs) return '请上传完工图片'
        project.finishImgs = nodeImgs
      },
    },
  }
  for (const [name, step] of Object.entries(reports)) {
    app.post(`/bus/project_wx/${name}`, async (c) => take(c, step, await sentTo(c)))
  }

  const confirmations: Record<string, Step> = {
    shangmenConfirm: {
      of: isCustomerOf,
      at: 2,
      run(project) {
        if (!project.startImgs) return '服务商还没有上门'
        project.status = 3
      },
    },
    yanshouConfirm: {
      of: isCustomerOf,
      at: 3,
      run(project) {
        if (!project.finishImgs) return '服务商还没有提交验收'
        Object.assign(project, { status: 4, endTime: now() })
      },
    },
    chargeback: { of: isProviderOf, at: 1, run: (project) => void (project.status = 5) },
  }
  // These are GET calls with the id in the path, so `take` gets the path parameters where the
  // reports pass their body.
  for (const [name, step] of Object.entries(confirmations)) {
    app.get(`/bus/project_wx/${name}/:projectId`, (c) => take(c, step, c.req.param()))
  }
}

const sentTo = async (c: Call) => (await body<Record<string, string>>(c)) as Record<string, string>
