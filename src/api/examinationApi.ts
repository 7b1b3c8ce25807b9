import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

export interface Exam {
  examId: Id
  examName?: string
  dateRange?: string
  integral?: number
  examCount?: number
  /** In percent; empty until the user has taken the exam. */
  correctAnswerRate?: number | string | null
}

export interface ExamQuestion {
  questionId: Id
  questionName?: string
  /** 0 single choice, 1 multiple choice, 2 true or false. */
  questionType?: number
  options?: { optionName: string; optionDescribe?: string }[]
}

export interface ExamAnswer {
  questionId: Id
  /** Several chosen options joined with ","; left out where none is chosen. */
  answer?: string
}

async function listOrEmpty<Row>(url: string): Promise<Row[]> {
  const { data } = await request<Partial<Reply<Row[] | null>>>({ url })
  return data?.[0] ? data : []
}

export const getExaminationList = () => listOrEmpty<Exam>('/examination/list')
export const getExaminationQuestions = (examId: Id) =>
  listOrEmpty<ExamQuestion>(path`/examination/questions/${examId}`)
/** Answers the rate of correct answers in percent. */
export const submitExamination = (examId: Id, answers: ExamAnswer[]) =>
  request<Reply<number>>({
    url: path`/examination/submit/${examId}`,
    method: 'post',
    data: answers,
    adds: answers,
  })
