import { getCustomer } from '@/api/mallApi'
import { waitFor } from '@/platform/navigation'
import { useAppStore } from '@/store/app'
import { partnerRoles, ROLE_DEFAULT, useUserStore } from '@/store/user'

const outsiders = ['customer', ...partnerRoles, ROLE_DEFAULT]

/**
 * Who looks at a screen of the mall, and what they may see and do there. A screen that asks `mayOrder` carries
 * a `<Tipdiv ref="tipdiv" />` and passes `useTemplateRef('tipdiv')`. `reload` loads what it shows with prices.
 */
export function useMallViewer(
  tipdiv: Parameters<typeof useCertified>[0] = shallowRef(null),
  reload: () => unknown = () => {},
) {
  const user = useUserStore()
  const certified = useCertified(tipdiv)
  const customer = useContent(async () => (user.token ? (await getCustomer()).data : undefined))
  const holds = (...roles: string[]) => roles.some((role) => user.roles.includes(role))

  if (user.token) void useAppStore().getUserInfo(true)
  // Whoever renews an expired login from here comes back to this screen, which may have loaded as for a visitor.
  watch(
    () => user.token,
    () => {
      void customer.load()
      if (user.token) void reload()
    },
  )

  const isApproved = computed(() => isCertified(customer.value) || Boolean(customer.value?.user?.admin))

  const viewer = reactive({
    customer,
    /** Staff see prices in the lists, everybody else only once they are certified. */
    seesListPrices: computed(
      () => Boolean(user.token) && (isApproved.value || (user.roles.length > 0 && !holds(...outsiders))),
    ),
    /** On the screens made for customers nobody else sees prices. */
    seesCustomerPrices: computed(() => Boolean(user.token) && holds('customer') && isApproved.value),
    /** Visitors may start to order too, and are led to the sign-in. */
    maySeekToOrder: computed(() => !user.token || holds('customer')),
    /** Who can still become somebody that sees prices. A company that waits for its audit can't hasten it. */
    mayAskForPrice: computed(
      () =>
        !user.token ||
        holds(ROLE_DEFAULT) ||
        (holds('customer') &&
          !customer.loading &&
          (!customer.value?.companyCode || String(customer.value.busUserExtend?.isRegister) === '3')),
    ),
    /** Whether the company's orders are open; where they are not, it says so before anything is chosen in vain. */
    async ordersAreOpen() {
      const isClosed = () => sameCode(customer.value?.isPlaceOrder, 0)
      // Customer service may have opened them since.
      if (isClosed()) await customer.load()
      if (isClosed()) toast('贵公司尚未开通下单，请联系客服')
      return !isClosed()
    },
  })

  /** Whether to go on with what only certified customers may do; all others are shown their next step. */
  const mayOrder = useSubmit(async () => {
    if (user.token && !customer.value && !(await waitFor(customer.load()))) return false
    return certified(customer.value)
  })

  return { viewer, mayOrder }
}
