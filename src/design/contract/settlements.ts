import type { DeductionSheet } from '@/api/ctOrderSubtractionApi'
import type { RowButton } from '@/components/RowButtons.vue'
import { checkRole, partnerRoles } from '@/store/user'
import { amount, exact } from '@/utils/format'
import type { Id } from '@/utils/path'
import type { Reply } from '@/utils/request'

/** Whether the user's side has something to do in one of these states: "1" is the platform, "2" the other one. */
export const isUpTo =
  (side: '1' | '2', ...states: string[]) =>
  ({ userType, subtractionStatus }: DeductionSheet) =>
    sameCode(userType, side) && states.some((state) => sameCode(subtractionStatus, state))

/** Opens the sheet that the server draws up from the record of a list. */
export const openSheet = (getPdf: (sheet: object) => Promise<Reply<string>>) => async (row: DeductionSheet) =>
  openFile((await getPdf(row)).data)

const partnerWords: Record<string, string> = {
  0: '审核中',
  1: '审核中',
  2: '审核中',
  3: '审核中',
  4: '待下游上传结算单',
  5: '不通过',
  6: '待申请',
  7: '审核中',
  8: '完成',
}

/** How far the settlement with a party is; partners read it in words of their own. */
export function usePartySettlements() {
  const dict = useDict('subtraction_subtraction_status2')
  const isWaiBu = checkRole(partnerRoles)
  const words = () => (isWaiBu ? partnerWords : dict.label.subtraction_subtraction_status2)
  return { isWaiBu, statusOf: ({ subtractionStatus = '' }: DeductionSheet) => words()[subtractionStatus] }
}

/** What can be done with the settlements of parties, whose screens lie in `folder`. */
export function partyButtons<Sheet extends DeductionSheet>(
  folder: 'ctxyordersubtraction' | 'yuejiesubtraction',
  getPdf: (sheet: object) => Promise<Reply<string>>,
  handInSheet: (id: Id) => unknown,
): RowButton<Sheet>[] {
  const open = (screen: 'ctform1' | 'ctform3') =>
    $tab.opener(`/design/contract/${folder}/${screen}`, ({ id }: Sheet) => ({ id }))
  return [
    { text: '详情', run: open('ctform1') },
    {
      text: '上传',
      next: true,
      show: (sheet) => isUpTo('2', '4')(sheet) || isUpTo('1', '7')(sheet),
      run: ({ id }) => handInSheet(id),
    },
    { text: '下载', show: isUpTo('2', '4'), run: openSheet(getPdf) },
    { text: '确认', next: true, show: isUpTo('1', '0'), run: open('ctform3') },
  ]
}

/** What is taken off in all. */
export const totalOff = (sheet: Pick<DeductionSheet, 'subtractionList'>) =>
  (sheet.subtractionList ?? []).reduce(
    (sum, { subtractionAmount }) => exact(sum + amount(subtractionAmount)),
    0,
  )
