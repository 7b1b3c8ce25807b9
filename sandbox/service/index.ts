/*
 * Builds the customer service data and registers the calls that work on it. The calls read their
 * lists from standIn.service, so the result of createService must be there before addService runs.
 */
import type { StandIn } from '../standIn'
import { createCustomerInfo, customerInfoCalls } from './customerInfo'
import { createEffectiveLeads, createLeads, effectiveLeadCalls, leadCalls } from './leads'
import { createMessages, messageCalls } from './messages'
import { createSalesTasks, salesTaskCalls } from './salesTasks'

export type Service = ReturnType<typeof createService>

/**
 * Builds new lists each time, so changes to one result leave another alone.
 */
export const createService = () => ({
  messages: createMessages(),
  leads: createLeads(),
  effectiveLeads: createEffectiveLeads(),
  customerInfo: createCustomerInfo(),
  salesTasks: createSalesTasks(),
})

export function addService(standIn: StandIn) {
  messageCalls(standIn)
  leadCalls(standIn)
  effectiveLeadCalls(standIn)
  customerInfoCalls(standIn)
  salesTaskCalls(standIn)
}
