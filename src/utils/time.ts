/**
 * Times and days. The server counts in China's time, and its texts ("2026-01-31 08:00:00") name no zone: so the client
 * does the same, wherever the phone is.
 */

/** A time as records hold it, or a moment. */
export type Time = string | number | Date

const ahead = 8
const withoutZone = /^\d{4}[-/]\d\d?[-/]\d\d?([ T][\d:.]*)?$/

/** The milliseconds of a time; NaN where there is none. */
export function momentOf(time?: Time | null) {
  if (typeof time !== 'string') return Number(time ?? NaN)
  if (!withoutZone.test(time)) return Number(/^\d+$/.test(time) ? time : new Date(time))
  const [year, month, day, hour = 0, minute = 0, second = 0] = time.match(/\d+/g)!.map(Number)
  return Date.UTC(year!, month! - 1, day, hour - ahead, minute, second)
}

/** A date-time in the pattern, "{y}-{m}-{d} {h}:{i}:{s}" unless given; a missing one shows as nothing. */
export function parseTime(time?: Time | null, pattern = '{y}-{m}-{d} {h}:{i}:{s}'): string {
  const date = new Date(momentOf(time || null) + ahead * 3_600_000)
  if (Number.isNaN(date.getTime())) return ''
  const parts = date.toISOString().split(/\D/)
  return pattern.replace(/{([ymdhis])}/g, (_, part: string) => parts['ymdhis'.indexOf(part)]!)
}

/** The present day, "2026-01-31". */
export const today = () => parseTime(Date.now(), '{y}-{m}-{d}')

/** The day as pickers and calendars take it: a date of the phone's, which says nothing about the moment. */
export const calendarDate = (time: Time) => new Date(parseTime(time, '{y}/{m}/{d}'))

/** The day of such a date, "2026-01-31". */
export const dayText = (date: Date) =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())).toISOString().slice(0, 10)
