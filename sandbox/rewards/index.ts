/*
 * Creates the state of the rewards and registers the calls on it. `createRewards` must come first,
 * because the calls take their lists from it on registration; these lists are then changed in
 * place, not replaced.
 */
import type { Account } from '../accounts'
import type { StandIn } from '../standIn'
import { activityCalls, createParticipations } from './activities'
import { createExchanges, createGoods, exchangeCalls } from './exchanges'
import { createScoreEntries, scoreCalls } from './scores'
import { createSignIns, signInCalls } from './signIns'

export type Rewards = ReturnType<typeof createRewards>

export const createRewards = (accounts: Account[]) => ({
  scoreEntries: createScoreEntries(accounts),
  goods: createGoods(),
  exchanges: createExchanges(),
  signIns: createSignIns(),
  participations: createParticipations(),
})

export function addRewards(standIn: StandIn) {
  scoreCalls(standIn)
  exchangeCalls(standIn)
  signInCalls(standIn)
  activityCalls(standIn)
}
