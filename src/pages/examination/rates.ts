import type { Exam } from '@/api/examinationApi'

type Rate = Exam['correctAnswerRate']

/** From this rate on the next exam is open. */
export const isPassed = (rate: Rate) => Number(rate) >= 60
/** From this rate on the exam has given its points, and cannot be taken again. */
export const isFinished = (rate: Rate) => Number(rate) >= 80
