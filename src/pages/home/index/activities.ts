import { getValidActivity } from '@/api/commonActivityApi'

/** Whether a reward activity still runs. */
export const isValidActivity = async (id: string) => Boolean((await getValidActivity(id)).data)
