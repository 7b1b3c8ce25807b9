/*
 * Runs a chain of examinations: lists them with the account's results, hands out the questions and
 * marks the answers. `results` holds the latest result for each user and exam, and the list, the
 * unlocking and the points depend on it. The order of `exams` is the order of unlocking, so moving
 * an entry changes what has to be passed first.
 */
import { changeScore } from '../rewards/scores'
import { bodyRows, data, refuse, type StandIn } from '../standIn'

/**
 * The last part holds the right letters, joined by commas in order. It is compared as text, so
 * 'B,A' is wrong where 'A,B' is expected.
 */
type Question = [type: 0 | 1 | 2, text: string, options: string[], correct: string]

const yesNo = ['正确', '错误']
const safety: Question[] = [
  [0, '进入施工现场，首先要做什么？', ['佩戴安全帽', '拍照', '打电话'], 'A'],
  [1, '动火作业前需要准备哪些？', ['动火证', '灭火器', '看护人', '音响'], 'A,B,C'],
  [2, '两米以上作业必须系安全带。', yesNo, 'A'],
  [0, '发现漏电应先怎么处理？', ['继续作业', '切断电源', '泼水'], 'B'],
  [2, '消防通道可以临时堆放材料。', yesNo, 'B'],
]
const service: Question[] = [
  [0, '上门前多久与客户确认时间？', ['30 分钟', '不用确认', '第二天'], 'A'],
  [1, '收工前应完成哪些事？', ['清理现场', '请客户验收', '带走客户物品'], 'A,B'],
  [2, '客户提出的新增需求要先报价再施工。', yesNo, 'A'],
  [0, '客户对结果不满意时应该？', ['离开', '记录并反馈项目组', '争辩'], 'B'],
  [2, '现场照片只需要在完工后拍摄。', yesNo, 'B'],
]
/**
 * The later exams reuse the questions of the first two: the third has 4 + 3 = 7 and the fourth all
 * 10.
 */
const exams = [
  { examId: 1, examName: '现场安全基础', integral: 20, questions: safety },
  { examId: 2, examName: '服务礼仪与沟通', integral: 20, questions: service },
  { examId: 3, examName: '施工质量标准', integral: 30, questions: [...safety.slice(1), ...service.slice(2)] },
  { examId: 4, examName: '年度综合考核', integral: 50, questions: [...service, ...safety] },
]

interface Result {
  examCount: number
  correctAnswerRate: number
}

/** Examinations, one after another. The last result counts, and the points come once, from 80 % on. */
export function examCalls(standIn: StandIn) {
  const { app, accounts } = standIn
  const results = new Map<string, Result>()
  const partner = accounts.find(({ user }) => user.userName === 'service')!.user.userId
  // With 85 the first exam is finished. The 65 below leaves the second open for another try, yet
  // is enough to unlock the third.
  results.set(`${partner} 1`, { examCount: 1, correctAnswerRate: 85 })
  results.set(`${partner} 2`, { examCount: 2, correctAnswerRate: 65 })
  const find = (id: string) => exams.find(({ examId }) => String(examId) === id)

  app.get('/examination/list', (c) =>
    data(
      c,
      exams.map(({ questions: _, ...exam }) => ({
        ...exam,
        dateRange: '2026-12 至 2027-01',
        ...(results.get(`${c.get('account').user.userId} ${exam.examId}`) ?? { examCount: 0 }),
      })),
    ),
  )

  // The right answers are left out of what is sent. Options get their letters from 'ABCD', so a
  // question can have four at most.
  app.get('/examination/questions/:id', (c) =>
    data(
      c,
      find(c.req.param('id'))?.questions.map(([questionType, questionName, options], index) => ({
        questionId: index + 1,
        questionType,
        questionName,
        options: options.map((optionDescribe, at) => ({ optionName: 'ABCD'[at], optionDescribe })),
      })),
    ),
  )

  app.post('/examination/submit/:id', async (c) => {
    const exam = find(c.req.param('id'))
    if (!exam) return refuse(c, '考试不存在')
    const { user } = c.get('account')
    const before = results.get(`${user.userId} ${exam.examId}`)
    // From 80 on, no further try is accepted, which is why the points cannot be earned twice.
    if (before && before.correctAnswerRate >= 80) return refuse(c, '您已完成该项考试')
    const place = exams.indexOf(exam)
    // The first exam has place 0, which is falsy, and so needs nothing before it. The others need
    // 60 in the one above, less than the 80 that earns points.
    const above = place && results.get(`${user.userId} ${exams[place - 1]!.examId}`)
    if (place && !(above && above.correctAnswerRate >= 60)) return refuse(c, '完成上方考试后即可解锁')

    const answers = await bodyRows<{ questionId: number; answer?: string }>(c)
    // Question numbers are index plus one, as handed out above. A question without an answer
    // counts as wrong, and there is no credit for part of one.
    const right = exam.questions.filter(([, , , correct], index) =>
      answers.some((given) => given.questionId === index + 1 && given.answer === correct),
    ).length
    // Four of five right give exactly 80 and earn the points; with seven questions, five give 71
    // and six give 86.
    const correctAnswerRate = Math.round((right / exam.questions.length) * 100)
    if (correctAnswerRate >= 80) changeScore(standIn, user.userId, exam.integral, '通过考试')
    // A weaker retry replaces a better result, so falling from 65 to 40 locks the next exam again.
    results.set(`${user.userId} ${exam.examId}`, {
      examCount: (before?.examCount ?? 0) + 1,
      correctAnswerRate,
    })
    return data(c, correctAnswerRate)
  })
}
