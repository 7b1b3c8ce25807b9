import { selectTreeCityAll, type City } from '@/api/cityApi'
import { userObj } from '@/api/registerApi'
import { selectServicecategory, type ServiceCategory } from '@/api/serviceCategoryApi'
import { navigateBack } from '@/platform/navigation'
import { useAppStore } from '@/store/app'
import { useUserStore } from '@/store/user'
import { getToken } from '@/utils/auth'
import type { Id } from '@/utils/path'
import { ownChanges } from '@/utils/request'

const needsCategory = notEmpty('服务商类别')
export const requiredCategory = [needsCategory]

export const idsOf = (text?: Id) =>
  String(text ?? '')
    .split(',')
    .filter(Boolean)

/**
 * Puts the user's stored registration into the form; whoever has none starts with an empty one. `complete` adds what
 * the record lacks, such as the user's own phone number.
 */
export const useRegistration = <Form extends object>(form: Form, complete: (phone?: string) => unknown) =>
  useContent(async () => {
    const user = await useAppStore().getUserInfo(await ownChanges())
    const { userId, registerRoleId } = useUserStore().userExtend
    const isNew = user ? !registerRoleId : !getToken()
    const stored = userObj<Form>({ userId, registerRoleId })
    // Anybody else's empty form would go out without its ids, and replace what they have registered.
    const reply = await (isNew ? stored.catch(() => undefined) : stored)
    if (!user && !isNew) throw '用户信息加载失败'
    Object.assign(form, reply?.data)
    complete(user?.phonenumber)
    return form
  })

interface Served {
  /** The ids as the regions were last chosen. */
  depts?: Id[]
  serviceRegion?: string
}

/** The tree of all regions. */
export const useRegions = () => useContent(async () => (await selectTreeCityAll()).data ?? [])

/** The regions that a form is about, chosen from the tree of all. */
export function useServiceRegions(form: Served) {
  const regions = useRegions()
  const chosen = computed<Id[]>({
    get: () => idsOf(form.serviceRegion),
    set(ids) {
      form.depts = ids
      form.serviceRegion = ids.join()
    },
  })
  return { regions, chosen }
}

const flat = (cities: City[]): City[] => cities.flatMap((city) => [city, ...flat(city.children ?? [])])

export const among = (cities: City[], ids: Id[]) =>
  flat(cities).filter(({ id }) => ids.some((one) => sameCode(one, id)))

export const namesOf = (cities: City[], ids: Id[]) =>
  among(cities, ids)
    .map(({ label }) => label)
    .join()

/** The first level of the service categories of a kind of partner. */
export const useKinds = (roleType: string) =>
  useContent(async () => (await selectServicecategory({ roleType })).data ?? [])

/** The service categories below a chosen one. `undo` takes back that choice where they can't be had. */
export function useCategories(parent: () => Id | undefined, undo?: () => unknown) {
  const categories = ref<ServiceCategory[]>([])
  const latest = useLatest()
  watch(
    parent,
    async (parentId) => {
      categories.value = []
      if (parentId) categories.value = (await latest(selectServicecategory({ parentId }), undo)).data ?? []
    },
    { immediate: true },
  )
  return categories
}

/** After a partner's registration: the user anew, and back past the choice of what to register as. */
export function useRegistered() {
  const { backSoon } = usePage()
  return async () => {
    // Were a failure to end it here, the form would invite to register twice.
    await useAppStore().getUserInfo(true)
    await backSoon(() => navigateBack(2))
  }
}

/**
 * What service providers and suppliers register alike. `ticked` is the field for the ids of the last level of
 * categories.
 */
export function useCompanyRegistration(
  form: Served & { serviceRegionName?: string; serviceCategory?: string },
  add: (record: object) => Promise<unknown>,
  ticked: 'type2' | 'type3',
) {
  const yqm = ref(usePage().query.yqm ?? '')
  const { regions, chosen } = useServiceRegions(form)
  const leave = useRegistered()

  async function submit() {
    if (form.depts && regions.value) form.serviceRegionName = namesOf(regions.value, form.depts)
    await add({ ...form, [ticked]: idsOf(form.serviceCategory).map(Number), inviteCode: yqm.value })
    await leave()
  }

  /** For a level below which nothing can be chosen yet. */
  const missingCategory = [{ validator: () => Boolean(form.serviceCategory), message: needsCategory.message }]
  return { yqm, regions, chosen, missingCategory, submit }
}
