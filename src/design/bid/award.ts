import { getBidorderProjectData, type BidAward, type BidContract } from '@/api/bidOrderApi'
import type { BidOrderSub } from '@/api/bidOrderSubApi'
import { getProvider, type PartnerCompany } from '@/api/providerApi'
import { getSupplier } from '@/api/supplierApi'
import { getWorker } from '@/api/workerApi'
import type { Id } from '@/utils/path'

/** The number of the contract that is made today. */
export const orderCode = (bidOrderId: Id) => `ZB-${parseTime(new Date(), '{y}{m}{d}').slice(2)}-${bidOrderId}`

/** The award as it is sent: fields hand their numbers back as text. */
export function numbered(award: BidAward): BidAward {
  const number = (value?: number | string) => (value ? Number(value) : value)
  const { period, rate, totalPrice } = award
  return { ...award, period: number(period), rate: number(rate), totalPrice: number(totalPrice) }
}

/** How long work takes: a day at least, and none where it ends before it starts. */
export function daysBetween(start: string, end: string): number | undefined {
  const days = (Date.parse(end.slice(0, 10)) - Date.parse(start.slice(0, 10))) / 86_400_000
  if (Number.isNaN(days)) return undefined
  return days < 0 ? 0 : days || 1
}

/** The buying side, and the date, as the project has them. */
export async function buyerOf(projectId: Id): Promise<BidContract> {
  const project = await recordOf(getBidorderProjectData(projectId))
  return {
    datetime: project.startTime,
    cgfCompanyName: project.cgfCompanyName,
    cgfAddress: project.cgfAddress,
    cgfConcatName: project.projectDirectorName,
    cgfConcatTel: project.projectDirectorPhone,
    cgfConcatEmail: project.projectDirectorEmail,
  }
}

const company = (record: PartnerCompany, address?: string): BidContract => ({
  gyfCompanyName: record.companyName,
  gyfAddress: address,
  gyfConcatName: record.baileeName,
  gyfConcatTel: record.baileePhone,
  gyfConcatEmail: record.baileeMailbox,
})

const suppliers: Record<string, (id: Id) => Promise<BidContract>> = {
  async 1(id) {
    const provider = await recordOf(getProvider(id))
    return company(provider, provider.serviceAddress)
  },
  async 2(id) {
    const supplier = await recordOf(getSupplier(id))
    return company(supplier, supplier.supplierAddress)
  },
  async 3(id) {
    const { workerName, phone, email } = await recordOf(getWorker(id))
    return {
      gyfCompanyName: '/',
      gyfAddress: '/',
      gyfConcatName: workerName,
      gyfConcatTel: phone,
      gyfConcatEmail: email,
    }
  },
}

/** The supplying side, as the party that made the offer has registered it. */
export const supplierOf = async ({ type, typeid }: BidOrderSub): Promise<BidContract> =>
  typeid ? ((await suppliers[type ?? '']?.(typeid)) ?? {}) : {}
