/*
 * Reads the cost overview of projects and the lists of bills behind it. Each call passes its query
 * on as URL parameters and answers one page of rows, with the envelope left on. Nothing is changed
 * on the server from here.
 */
import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { CtXyOrderYuejie } from './ctXyOrderYuejieApi'

export interface CompletionCost {
  projectId: Id
  type?: string
  orderCode?: string
  projectCode?: string
  projectName?: string
  startTime?: string
  endTime?: string
  contractAmount?: number
  changeAmount?: number
  settlementAmount?: number
  receivedAmount?: number
  outstandingAmount?: number
  amountPaid?: number
  unpaidAmount?: number
  costAmount?: number
  completionProfitMargin?: number
}

/**
 * Shared by both kinds of bill rows, so that each can be shown with its project.
 */
interface ProjectFields {
  orderCode?: string
  projectCode?: string
  projectName?: string
  projectAddress?: string
}

/**
 * Row type of two lists, `ctXyOrderAccountHetongList` and `ctorderaccountlist`; only the URL tells
 * them apart.
 */
export interface CompletionBill extends ProjectFields {
  contractAmount?: number
  contractPaymentNo?: string
  contractPaymentExplain?: string
  scontractPaymentCale?: number
  scontractPaymentMoney?: number
  financeConfirmTime?: string
  financePayTime?: string
}

export const completionCostList = (query: object) =>
  request<Paged<CompletionCost>>({ url: '/contract/completioncost/list', params: query })
export const ctXyOrderAccountHetongList = (query: object) =>
  request<Paged<CompletionBill>>({
    url: '/contract/completioncost/ctXyOrderAccountHetongList',
    params: query,
  })
/**
 * The monthly statement's own type lives with its API; the project fields are added here for this
 * list alone.
 */
export const ctXyOrderYuejieList = (query: object) =>
  request<Paged<CtXyOrderYuejie & ProjectFields>>({
    url: '/contract/completioncost/ctXyOrderYuejieList',
    params: query,
  })
export const ctorderaccountlist = (query: object) =>
  request<Paged<CompletionBill>>({ url: '/contract/completioncost/ctorderaccountlist', params: query })
