import type { StandIn } from '../standIn'
import { createMessages, messageCalls } from './messages'

export type Service = ReturnType<typeof createService>

export const createService = () => ({
  messages: createMessages(),
})

export function addService(standIn: StandIn) {
  messageCalls(standIn)
}
