import { momentOf } from '@/utils/time'

const minute = 60_000

/** The milliseconds until then; NaN where no time is given. */
export const until = (time?: string) => momentOf(time) - Math.floor(Date.now() / 1000) * 1000

/** A time counts as missed from a full minute on. */
export const isOverdue = (time?: string) => until(time) <= -minute

export function timeLeft(time: string) {
  const left = until(time)
  if (left < 0) return '已逾期'
  const [days, hours, minutes, seconds] = [
    left / (24 * 60 * minute),
    (left / (60 * minute)) % 24,
    (left / minute) % 60,
    (left / 1000) % 60,
  ].map(Math.floor)
  return `${days}天 ${hours}小时 ${minutes} 分钟${seconds} 秒`
}
