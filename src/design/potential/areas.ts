import { listCity, selectTreeCityAll } from '@/api/cityApi'
import { getAllCitys } from '@/api/deptApi'
import type { Id } from '@/utils/path'

/** Where a lead or customer is served: the ids of areas, joined in `cityId`, and their names. */
export interface ServiceAreas {
  /** Only where they were chosen here. */
  depts?: Id[]
  cityId?: Id
  cityName?: string
}

/** The areas that leads and customers are served in, to choose and to name. */
export function useAreas() {
  const tree = useContent(async () => (await selectTreeCityAll()).data)
  const list = useContent(async () => (await listCity()).data)
  const named = (ids: Id[]) =>
    ids.flatMap((wanted) => (list.value ?? []).filter(({ id }) => sameCode(id, wanted)))

  return {
    tree,
    list,
    /** The form as it is sent, with the areas' names; nothing where these can't be had. */
    async withNames<Form extends ServiceAreas>(form: Form): Promise<Form | undefined> {
      if (!form.depts?.length) return { ...form, depts: undefined }
      if (!list.value) await list.load()
      if (!list.value) return
      const names = named(form.depts).map(({ label }) => label)
      return { ...form, cityName: names.join() }
    },
  }
}

export type Areas = ReturnType<typeof useAreas>

/** The cities that the platform works in, by the id that a lead holds. */
export function useCities() {
  const cities = useContent(async () => (await getAllCitys()).data)
  return computed(() =>
    (cities.value ?? []).map(({ deptId, deptName = '' }) => ({ value: deptId, label: deptName })),
  )
}
