import type { EngineeringProject } from '@/api/busProjectApi'
import { useUserStore } from '@/store/user'
import type { Id } from '@/utils/path'

type OpenProject = EngineeringProject & { projectId: Id }

const opened = shallowRef<{ by: Id; project: OpenProject }>()

/** The project that the user has looked at last: the tab of the daily reports and the plans are about it. */
export const openProject = computed({
  get: () => (opened.value?.by === useUserStore().userId ? opened.value.project : undefined),
  set: (project: OpenProject) => (opened.value = { by: useUserStore().userId, project }),
})
