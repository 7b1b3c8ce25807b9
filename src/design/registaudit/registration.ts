import type { Provider } from '@/api/providerApi'
import type { ServiceCategory } from '@/api/serviceCategoryApi'
import type { Supplier } from '@/api/supplierApi'
import type { Lines } from '@/components/FieldLines.vue'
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
export const categoryNames = (categories: ServiceCategory[] | undefined, ids?: Id) =>
  String(ids ?? '')
    .split(',')
    .map((id) => categories?.find(({ categoryId }) => sameCode(categoryId, id.trim()))?.categoryName)
    .filter(Boolean)
    .join('、')

/** The companies of the platform, for which partners work. */
export const companies = { 1: 'Velmora', 2: 'Ostrel' }

/** Whether the audit of a company also settles on which terms it works. */
export const hasTerms = ({ auditType }: { auditType?: string }) => sameCode(auditType, 2)

/** How a company's registration shows who acts for it. */
export const trusteeLines = {
  '授权委托书:': { value: 'authBookUrl', as: 'files' },
  '受托人姓名:': 'baileeName',
  '受托人电话:': 'baileePhone',
  '受托人身份证号码:': 'baileeCode',
  '受托人人身份证:': { value: 'baileeCodeUrl', as: 'pictures' },
  '开户许可证:': { value: 'licenceOpenUrl', as: 'pictures' },
} satisfies Lines<Provider> & Lines<Supplier>
