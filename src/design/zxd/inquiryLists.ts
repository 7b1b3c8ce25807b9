import {
  listCustomerCommon,
  listDirectorCommon,
  listRegionCommon,
  listServiceOne,
  listServiceOneCustomer,
  listServiceOneDirector,
  listServiceOneKf,
  listServiceOneRegion,
  listcommon,
  type ServiceOrder,
} from '@/api/serviceShopCartApi'
import { inquiryKinds, type InquiryKind } from './inquiryKinds'

interface StateQuery {
  /** The state tab: 0 waits for its audience, 1 is in progress, 2 has ended. */
  status: number
}

/** Whose lists a role sees. An area sees its project group's, and its region's where it acts for the region. */
function audienceOf(role: string, mark?: string) {
  if (role === 'area') return mark === 'dy' ? 'region' : 'project'
  return Object.hasOwn(lists, role) ? (role as keyof typeof lists) : undefined
}

/** For each audience the list of service and product inquiries, and the one that the other kinds share. */
const lists = {
  customer: [listServiceOneCustomer, listCustomerCommon],
  customer_service: [
    (query: StateQuery) => (query.status === 0 ? listServiceOne : listServiceOneKf)(query),
    listcommon,
  ],
  region: [listServiceOneRegion, listRegionCommon],
  project: [listServiceOneDirector, listDirectorCommon],
} as const

/** The list of a kind for a role; one that is served to nobody stays empty without a request. */
export function inquiryList(kind: InquiryKind | undefined, role: string, mark?: string) {
  const audience = audienceOf(role, mark)
  if (!audience || !kind) return async () => [] as ServiceOrder[]
  const [ofFirstKind, ofOtherKinds] = lists[audience]
  const orderCategory = inquiryKinds[kind].category
  return (query: StateQuery) => (kind === 1 ? ofFirstKind(query) : ofOtherKinds({ ...query, orderCategory }))
}

/** The variant of the list in which a member of staff finds an inquiry, by the first of these roles they have. */
export function variantFor(roles: string[], { handleNode }: Pick<ServiceOrder, 'handleNode'>) {
  if (roles.includes('project')) return { role: 'project' }
  if (roles.includes('area'))
    return sameCode(handleNode, 6) ? { role: 'area', mark: 'dy' } : { role: 'project' }
  if (roles.includes('region')) return { role: 'region', mark: 'dy' }
  if (roles.includes('customer_service')) return { role: 'customer_service' }
}
