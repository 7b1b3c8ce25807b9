import { selectTreeCityAll, type City } from '@/api/cityApi'
import { userObj } from '@/api/registerApi'
import { selectServicecategory, type ServiceCategory } from '@/api/serviceCategoryApi'
import { navigateBack } from '@/platform/navigation'
import { useAppStore } from '@/store/app'
import { useUserStore } from '@/store/user'
import type { Id } from '@/utils/path'
import { warnUnlessReported } from '@/utils/reported'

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
export function useRegistration<Form extends object>(form: Form, complete: (phone?: string) => unknown) {
  const loading = ref(true)
  async function load() {
    const user = await useAppStore().getUserInfo()
    const { userId, registerRoleId } = useUserStore().userExtend
    try {
      Object.assign(form, (await userObj<Form>({ userId, registerRoleId })).data)
    } catch (failure) {
      // The form can still be filled in.
      warnUnlessReported(failure)
    }
    complete(user?.phonenumber)
    loading.value = false
  }
  void load()
  return reactive({ loading })
}

interface Served {
  /** The ids as the regions were last chosen. */
  depts?: Id[]
  serviceRegion?: string
}

/** The regions that a form is about, chosen from the tree of all. */
export function useServiceRegions(form: Served) {
  const regions = ref<City[]>([])
  void selectTreeCityAll().then(({ data }) => (regions.value = data ?? []))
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

export const namesOf = (cities: City[], ids: Id[]) =>
  flat(cities)
    .filter(({ id }) => ids.some((one) => sameCode(one, id)))
    .map(({ label }) => label)
    .join()

/**
 * One level of the service categories: the first of a kind of partner, or what stands below a chosen one. `undo` takes
 * back that choice where the level can't be had.
 */
export function useCategories(query: () => { roleType: string } | { parentId?: Id }, undo?: () => unknown) {
  const categories = ref<ServiceCategory[]>([])
  const latest = useLatest()
  watch(
    query,
    async (level) => {
      categories.value = []
      if ('roleType' in level || level.parentId) {
        categories.value = (await latest(selectServicecategory(level), undo)).data ?? []
      }
    },
    { immediate: true },
  )
  return categories
}

/** After a partner's registration: the user anew, and back past the choice of what to register as. */
export function useRegistered() {
  const backSoon = useBackSoon()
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
    if (form.depts) form.serviceRegionName = namesOf(regions.value, form.depts)
    await add({ ...form, [ticked]: idsOf(form.serviceCategory).map(Number), inviteCode: yqm.value })
    await leave()
  }

  /** For a level below which nothing can be chosen yet. */
  const missingCategory = [{ validator: () => Boolean(form.serviceCategory), message: needsCategory.message }]
  return { yqm, regions, chosen, missingCategory, submit }
}
