import { listAllBusworkmanage } from '@/api/workManageApi'
import type { Worker } from '@/api/workerApi'

/** Names the trade of a worker, as soon as the list of trades is there. */
export function useWorkTypes() {
  const types = useContent(async () => (await listAllBusworkmanage()).rows)
  return ({ workType }: Partial<Worker>) => types.value?.find(({ id }) => sameCode(id, workType))?.name
}
