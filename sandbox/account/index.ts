import type { StandIn } from '../standIn'
import { accountCalls } from './account'
import { messageCalls } from './messages'
import { personalCentreCalls } from './personalCentre'
import { signInCalls } from './signIn'

export function addAccount(standIn: StandIn) {
  // The check of the token comes first: what follows knows who asks.
  const { signIn } = signInCalls(standIn)
  accountCalls(standIn)
  messageCalls(standIn)
  personalCentreCalls(standIn)
  return { signIn }
}
