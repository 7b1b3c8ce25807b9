import { dayText } from '@/utils/time'

/** The whole weeks that a month (1 to 12) stands in, Sunday first; days of its neighbours have no date. */
export function monthCells(year: number, month: number) {
  const ahead = new Date(year, month - 1, 1).getDay()
  const days = new Date(year, month, 0).getDate()
  return Array.from({ length: Math.ceil((ahead + days) / 7) * 7 }, (_, place) => {
    const date = new Date(year, month - 1, place - ahead + 1)
    return { day: date.getDate(), date: date.getMonth() === month - 1 ? dayText(date) : '' }
  })
}
