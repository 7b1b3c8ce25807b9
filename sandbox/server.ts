import { Hono } from 'hono'
import { accountCalls, messageCalls } from './account'
import { createAccounts } from './accounts'
import { addressCalls } from './addresses'
import { approvalListCalls } from './approvals'
import { customerApprovalCalls } from './customerApprovals'
import { customerCalls } from './customers'
import { departmentCalls } from './departments'
import { dictionaryCalls } from './dictionaries'
import { feeCalls } from './fees'
import { publicFiles, uploadCalls } from './files'
import { articleCalls, homeCalls } from './home'
import { inquiryCalls, inquirySubjectCalls } from './inquiries'
import { menuCalls } from './menus'
import { personalCentreCalls } from './personalCentre'
import { quotaCalls } from './quotas'
import { signInCalls } from './signIn'
import { refuse, type Env, type StandIn } from './standIn'

/** A server of its own, with fresh sample data and nobody signed in. */
export function createStandIn() {
  const app = new Hono<Env>()
  const standIn: StandIn = { app, accounts: createAccounts(), openPaths: new Set(), approvals: [] }

  // The check of the token comes first: what follows knows who asks.
  const { signIn } = signInCalls(standIn)
  accountCalls(standIn)
  messageCalls(standIn)
  personalCentreCalls(standIn)
  dictionaryCalls(standIn)
  menuCalls(standIn)
  uploadCalls(standIn)
  customerCalls(standIn)
  addressCalls(standIn)
  departmentCalls(standIn)
  approvalListCalls(standIn)
  customerApprovalCalls(standIn)
  inquiryCalls(standIn)
  inquirySubjectCalls(standIn)
  quotaCalls(standIn)
  homeCalls(standIn)
  articleCalls(standIn)
  feeCalls(standIn)

  app.notFound((c) => refuse(c, `访问资源不存在：${c.req.method} ${c.req.path}`, 404))
  app.onError((failure, c) => {
    console.error(failure)
    return refuse(c, '系统未知错误，请反馈给管理员')
  })

  const server = new Hono<Env>()
  publicFiles(server)
  server.route('/prod-api', app)
  return {
    fetch: server.fetch,
    /** The token of a demo account, for whoever starts as a signed-in user. */
    tokenOf: (userName: string) => signIn(standIn.accounts.find(({ user }) => user.userName === userName)!),
  }
}

/** The one that is served beside the client. */
export const standIn = createStandIn()
