import type { AfterSalesPlan as ProjectPlan } from '@/api/projectAfterSalesPlanApi'
import type { AfterSalesPlan as OrderPlan } from '@/api/spotAfterSalesPlanApi'
import type { RowButton } from '@/components/RowButtons.vue'
import { successToast, toast } from '@/platform/feedback'
import { $showModal } from '@/store/modal'
import { checkPermi } from '@/store/user'
import { blank } from '@/utils/blank'
import type { Id } from '@/utils/path'

export type AfterSalesPlan = OrderPlan & ProjectPlan

interface Calls {
  /** Every plan of the subject at once. */
  load: () => Promise<AfterSalesPlan[]>
  get: (id: Id) => Promise<{ data: AfterSalesPlan }>
  add: (plan: Partial<AfterSalesPlan>) => Promise<unknown>
  update: (plan: Partial<AfterSalesPlan>) => Promise<unknown>
}

/**
 * The plans for looking after finished work, the `subject`: each is started, and ended with a file. `adding`, `ending`
 * and `reading` open the screen's popups, which are about `plan`.
 */
export function useAfterSalesPlans(subject: Partial<AfterSalesPlan>, { load, get, add, update }: Calls) {
  const mayPlan = checkPermi(['sopt:plan:add'])
  const list = usePagedList(async () => {
    const rows = await load()
    return { rows, total: rows.length }
  })

  const plan = ref<Partial<AfterSalesPlan>>({})
  const adding = ref(false)
  const ending = ref(false)
  const reading = ref(false)

  function openNew() {
    plan.value = {
      ...blank<AfterSalesPlan>(
        `id spotOrderId plan planTime startTime endTime file
        version delFlag createBy createTime updateBy updateTime`,
      ),
      ...subject,
    }
    adding.value = true
  }

  async function start({ id }: AfterSalesPlan) {
    const { confirm } = await $showModal({ title: '提示', content: '是否确认开始' })
    if (!confirm) return
    await update({ id, typeTime: '1' })
    void list.reload()
    toast('开始成功')
  }

  function openEnd({ id }: AfterSalesPlan) {
    plan.value = { ...subject, id, file: '', typeTime: '2' }
    ending.value = true
  }

  const read = useAskFirst(get, ({ data }) => {
    // Nothing comes for a plan that is gone.
    plan.value = data ?? {}
    reading.value = true
  })

  const buttons: RowButton<AfterSalesPlan>[] = [
    { text: '开始', show: ({ startTime }) => mayPlan && !startTime, run: start },
    { text: '结束', show: ({ startTime, endTime }) => mayPlan && !!startTime && !endTime, run: openEnd },
    { text: '详情', run: ({ id }) => read(id) },
  ]

  /** Sends the open plan by one of the calls. */
  const save = (send: Calls['add'], message: string) => async () => {
    await send(plan.value)
    void list.reload()
    successToast(message)
  }

  return {
    mayPlan,
    list,
    buttons,
    plan,
    adding,
    ending,
    reading,
    openNew,
    save,
    add: save(add, '新增成功'),
    end: save(update, '修改成功'),
  }
}
