import type { Ref } from 'vue'
import type { OwnCustomer } from '@/api/mallApi'
import { toast } from '@/platform/feedback'
import { isCheck } from '@/store/app'
import { $showModal } from '@/store/modal'
import { checkRole, ROLE_DEFAULT } from '@/store/user'
import { $tab } from '@/utils/tab'
import { signedIn } from './signedIn'

/** A customer whose company has passed the audit. */
export const isCertified = (customer?: OwnCustomer) =>
  Boolean(customer?.companyCode) && String(customer?.busUserExtend?.isRegister) === '3'

/** Tells a customer whose company is not certified that the audit is running, or leads to the certification. */
export async function askToCertify(customer: OwnCustomer) {
  if (isCheck(customer)) return toast('审核中')
  const { confirm } = await $showModal({ title: '温馨提示', content: '请进行企业认证' })
  if (confirm) await $tab.navigateTo('/design/zhuche/qiyerenzheng', { cstomerId: customer.customerId })
}

/**
 * The gate before everything that only certified customers and administrators may do. It answers whether to go on;
 * whoever has to stop is shown the next step: `if (certified(customer)) await $tab.navigateTo(…)`. The screen
 * carries a `<Tipdiv ref="tipdiv" />` and passes `useTemplateRef('tipdiv')`.
 */
export function useCertified(tipdiv: Readonly<Ref<{ init(kind: 'zhuche'): void } | null>>) {
  return (customer?: OwnCustomer): boolean => {
    if (!signedIn()) return false
    if (isCertified(customer) || customer?.user?.admin) return true
    if (checkRole([ROLE_DEFAULT])) tipdiv.value?.init('zhuche')
    // Without the record nobody knows what the company still needs.
    if (customer && checkRole(['customer'])) void askToCertify(customer)
    return false
  }
}
