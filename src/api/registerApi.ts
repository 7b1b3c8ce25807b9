/*
 * Sends, lists and audits the registrations of customers, providers, suppliers and workers, mostly
 * under `/web/register`. `post` builds a call from the last part of the address, and `register` is
 * the same with `replaces` set. The lists of registrations are posts too, with their filters in
 * the body. `addProvider` and `listProvider` share their names with calls in `providerApi` that go
 * to `/business/provider`, so the module imported from decides what is read or written.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply, type RequestOptions } from '@/utils/request'
import type { UserExtend } from './authApi'
import type { Customer } from './customerApi'
import type { OwnCustomer } from './mallApi'
import type { Provider } from './providerApi'
import type { Supplier } from './supplierApi'
import type { Worker } from './workerApi'

/** The new customer's id, and the company's super administrator where it already has one. */
interface CustomerRegistration {
  customerId: Id
  hasSupper?: boolean
  superName?: string
  superPhone?: string
}

/**
 * The options are spread last, but their type admits only `replaces`, so they leave address,
 * method and body alone. `Answer` is fixed when the call is built, not when it is used.
 */
const post =
  <Answer = Reply>(step: string, options?: Pick<RequestOptions, 'replaces'>) =>
  (record: object) =>
    request<Answer>({ url: `/web/register/${step}`, method: 'post', data: record, ...options })
/** Sends a registration, also one that has been sent before. */
const register = <Answer = Reply>(kind: string) => post<Answer>(kind, { replaces: true })

/**
 * Names its own reply, since it returns the new customer's id; the other three registrations are
 * typed as a plain `Reply`.
 */
export const addCstomer = register<Reply<CustomerRegistration>>('cstomer')
export const addProvider = register('provider')
export const addSupplier = register('supplier')
export const addWorker = register('worker')
export const customerAudit = post('customer/audit')
/**
 * `register` can only post, so this edit sets `replaces` itself and puts to the address that
 * `addCstomer` posts to.
 */
export const editCstomer = (customer: object) =>
  request({ url: '/web/register/cstomer', method: 'put', data: customer, replaces: true })
/** The bytes of the power-of-attorney template. */
export const exportpdf = () =>
  request<ArrayBuffer>({ url: '/web/register/exportpdf', responseType: 'arraybuffer' })
export { getCustomer } from './customerApi'
export const getProtocol = (id: Id) =>
  request<Reply<{ name?: string; content?: string }>>({ url: path`/business/protocol/${id}` })
export { getUser } from './userApi'
export const listCstomer = post<Paged<Customer>>('cstomer/list')
export const listProvider = post<Paged<Provider>>('provider/list')
export const listRegisternote = (query: object) =>
  request<Paged<{ content?: string }>>({ url: '/business/registernote/list', params: query })
export const listSupplier = post<Paged<Supplier>>('supplier/list')
export const listWorker = post<Paged<Worker>>('worker/list')
export const providerAudit = post('provider/audit')
export { selectServicecategory } from './serviceCategoryApi'
export const sendPhoneMakeOver = (query: object) =>
  request({ url: '/web/register/sendPhoneMakeOver', params: query })
export const submitMakeOver = post('submitMakeOver')
export const supplierAudit = post('supplier/audit')
export { uploadResources } from './userApi'
/** The user's own registration, if there is one; `msg` names its kind: "客户", "服务商", "供应商" or "师傅". */
export const userObj = <Registration = OwnCustomer>(user: Pick<UserExtend, 'userId' | 'registerRoleId'>) =>
  post<Partial<Reply<Registration>>>('obj')(user)
export const workerAudit = post('worker/audit')
