/*
 * Puts together a complete server in memory: it creates the sample state, lets each subsystem
 * register its calls on one Hono app, and mounts that app beside the public files. All subsystems
 * work on the same `standIn` object, which is how a change made by one is seen by the others. The
 * order of registration matters where a subsystem builds its samples from what another has put
 * there.
 */
import { Hono } from 'hono'
import { addAccount } from './account'
import { createNotices } from './account/messages'
import { createAccounts, createOthers } from './accounts'
import { approvalListCalls } from './approvals'
import { addBidding } from './bidding'
import { addContent } from './content'
import { addContracts, createContracts } from './contracts'
import { addCostTree } from './costTree'
import { departmentCalls } from './departments'
import { addDesign } from './design'
import { createDesignOrders } from './design/orders'
import { dictionaryCalls } from './dictionaries'
import { publicFiles, uploadCalls } from './files'
import { addInquiries } from './inquiries'
import { createInquiries } from './inquiries/inquiries'
import { addMall, createMall } from './mall'
import { menuCalls } from './menus'
import { addOlderProjects } from './olderProjects'
import { createRepairInquiries } from './olderProjects/inquiries'
import { createOlderProjects } from './olderProjects/projects'
import { addOperations } from './operations'
import { createMaintenances } from './operations/maintenance'
import { createPenaltyBills } from './operations/penaltyBills'
import { addPartners } from './partners'
import { createPartners } from './partners/partners'
import { addProjects } from './projects'
import { createProjects } from './projects/projects'
import { addPurchases } from './purchases'
import { addReports } from './reports'
import { createReports } from './reports/siteRecords'
import { addService, createService } from './service'
import { addRewards, createRewards } from './rewards'
import { addSite } from './site'
import { createSiteWorkers } from './site/workers'
import { addStatistics } from './statistics'
import { refuse, type Env, type StandIn } from './standIn'

/** A server of its own, with fresh sample data and nobody signed in. */
export function createStandIn() {
  const app = new Hono<Env>()
  // Projects and rewards are built from this same list, so the opening score entries fit the
  // accounts that the server uses.
  const accounts = createAccounts()
  // Some calls take lists out of this object when they are registered and keep them. Such a list
  // has to be changed in place; a new array put here later would not reach them.
  const standIn: StandIn = {
    app,
    accounts,
    others: createOthers(),
    notices: createNotices(),
    openPaths: new Set(),
    approvals: [],
    inquiries: createInquiries(),
    projects: createProjects(accounts),
    maintenances: createMaintenances(),
    penaltyBills: createPenaltyBills(),
    // Filled by their folders, from the projects.
    bidOrders: [],
    bidOrderSubs: [],
    buyOrders: [],
    spotOrders: [],
    siteWorkers: createSiteWorkers(),
    signIns: [],
    reports: createReports(),
    partners: createPartners(),
    mall: createMall(),
    designOrders: createDesignOrders(),
    contracts: createContracts(),
    service: createService(),
    repairInquiries: createRepairInquiries(),
    olderProjects: createOlderProjects(),
    rewards: createRewards(accounts),
  }

  const { signIn } = addAccount(standIn)
  dictionaryCalls(standIn)
  menuCalls(standIn)
  uploadCalls(standIn)
  departmentCalls(standIn)
  approvalListCalls(standIn)

  // One folder a subsystem.
  addPartners(standIn)
  addMall(standIn)
  addBidding(standIn)
  // `setUp` comes from the projects and is handed to the inquiries, so the projects must be added
  // first.
  const { setUp } = addProjects(standIn)
  addInquiries(standIn, setUp)
  addOperations(standIn)
  addPurchases(standIn)
  addSite(standIn)
  // The weekly reports read project 408 and the node acceptances go through `spotOrders` right
  // here, so both must be filled by now. Orders added later get no sample acceptances.
  addReports(standIn)
  addContracts(standIn)
  addDesign(standIn)
  addService(standIn)
  addContent(standIn)
  addRewards(standIn)
  addCostTree(standIn)
  addStatistics(standIn)
  addOlderProjects(standIn)

  app.notFound((c) => refuse(c, `访问资源不存在：${c.req.method} ${c.req.path}`, 404))
  // Whatever a handler throws ends here, for example when a lookup that is expected to succeed
  // finds nothing. The failure goes to the console, and the caller gets only a general message.
  app.onError((failure, c) => {
    console.error(failure)
    return refuse(c, '系统未知错误，请反馈给管理员')
  })

  const server = new Hono<Env>()
  publicFiles(server)
  // The subsystems name their paths without the prefix: `/app/userreport` is reached as
  // `/prod-api/app/userreport`. Hono copies the routes at this moment, so every call must be
  // registered before.
  server.route('/prod-api', app)
  // `records` is the live state and not a copy, so whoever changes it changes what the server
  // answers.
  return {
    fetch: server.fetch,
    /** The token of a demo account, for whoever starts as a signed-in user. */
    tokenOf: (userName: string) => signIn(standIn.accounts.find(({ user }) => user.userName === userName)!),
    /** Has a project set up, as the office does for a change of running work: no screen asks for one. */
    setUp,
    /** All that it holds, to check its books. */
    records: standIn,
  }
}

/** The one that is served beside the client. */
export const standIn = createStandIn()
