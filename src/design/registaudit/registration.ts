import type { ServiceCategory } from '@/api/serviceCategoryApi'
import { handOver } from '@/utils/handOver'
import type { Id } from '@/utils/path'

export type Kind = 'Customer' | 'serviceProvider' | 'supplier' | 'worker'

/** The list of a kind leaves a registration for the screen that shows it, and one to start the decision from. */
export const detailKey = (kind: Kind) => `registaudit${kind}Detail`
export const decisionKey = (kind: Kind) => `registaudit${kind}Sh`

export const registrationToShow = <Registration>(kind: Kind) =>
  handOver.get<Partial<Registration>>(detailKey(kind), {})

export const marketTypes: Record<string, string> = { 1: '直营工厂', 2: '授权经销商' }

/** The names of the categories whose ids come joined with ",". */
export const categoryNames = (categories: ServiceCategory[], ids?: Id) =>
  String(ids ?? '')
    .split(',')
    .map((id) => categories.find(({ categoryId }) => sameCode(categoryId, id.trim()))?.categoryName)
    .filter(Boolean)
    .join('、')

/** The companies of the platform, for which partners work. */
export const companies = { 1: 'Velmora', 2: 'Ostrel' }

/** Whether the audit of a company also settles on which terms it works. */
export const hasTerms = ({ auditType }: { auditType?: string }) => auditType === '2'
