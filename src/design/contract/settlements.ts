import type { DeductionSheet } from '@/api/ctOrderSubtractionApi'
import type { Reply } from '@/utils/request'

/** Whether the user's side has something to do in one of these states: "1" is the platform, "2" the other one. */
export const isUpTo =
  (side: '1' | '2', ...states: string[]) =>
  ({ userType, subtractionStatus }: DeductionSheet) =>
    sameCode(userType, side) && states.some((state) => sameCode(subtractionStatus, state))

/** Opens the sheet that the server draws up from the record of a list. */
export const openSheet = (getPdf: (sheet: object) => Promise<Reply<string>>) => async (row: DeductionSheet) =>
  openFile((await getPdf(row)).data)
