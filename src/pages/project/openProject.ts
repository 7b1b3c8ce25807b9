import type { EngineeringProject } from '@/api/busProjectApi'
import type { Id } from '@/utils/path'

/** The project that was looked at last: the tab of the daily reports and the plans are about it. */
export const openProject = shallowRef<EngineeringProject & { projectId: Id }>()
