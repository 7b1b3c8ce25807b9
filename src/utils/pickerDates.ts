import { parseTime } from './format'

/** A day as a record holds it, or a moment of that day. */
export type Day = string | number | Date

/** The start of the day, as the pickers take their limits. */
export const pickerDate = (day: Day) => new Date(parseTime(day, '{y}/{m}/{d}'))
