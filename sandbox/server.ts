import { Hono } from 'hono'
import { accountCalls, messageCalls } from './account'
import { createAccounts } from './accounts'
import { dictionaryCalls } from './dictionaries'
import { publicFiles, uploadCalls } from './files'
import { signInCalls } from './signIn'
import { refuse, type Env, type StandIn } from './standIn'

/** A server of its own, with fresh sample data and nobody signed in. */
export function createStandIn() {
  const app = new Hono<Env>()
  const standIn: StandIn = { app, accounts: createAccounts(), openPaths: new Set() }

  // The check of the token comes first: what follows knows who asks.
  const { signIn } = signInCalls(standIn)
  accountCalls(standIn)
  messageCalls(standIn)
  dictionaryCalls(standIn)
  uploadCalls(standIn)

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
