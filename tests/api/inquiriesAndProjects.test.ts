/*
 * Feeds testCalls a table in which each row runs one API function against a fixed reply, then
 * compares the request that went out and the value that came back. The rows pin down three ways of
 * handling a reply: JSON passed on whole, an envelope stripped down to its data, and text read as
 * raw bytes.
 */
import { getMyServiceCategory } from '@/api/creditSystemApi'
import { getExaminationList, getExaminationQuestions, submitExamination } from '@/api/examinationApi'
import { getProjectWeeklypaperList } from '@/api/projectGzApi'
import { exportpdf, getUser } from '@/api/registerApi'
import { getQRCode } from '@/api/registerAuditApi'
import { testCalls } from './calls'

/**
 * A string reply is served as it is, not as JSON, so the two byte calls must yield exactly the
 * encoding of this text.
 */
const template = '%PDF-1.4'
const bytes = new TextEncoder().encode(template).buffer
const exams = [{ examId: 1, examName: '安全' }]
/**
 * The second question has no answer. The expected request stringifies this same array, so the
 * unanswered entry has to be sent along and not dropped.
 */
const answers = [{ questionId: 4, answer: 'A,C' }, { questionId: 5 }]
const marked = { code: 200, data: 80 }
const none = { code: 200, rows: [], total: 0 }

testCalls([
  {
    name: 'the papers of a project name it in the path and in the query',
    call: () => getProjectWeeklypaperList({ projectId: 12, pageNum: 1 }),
    reply: none,
    request: 'GET /business/project-gz/getProjectWeeklypaperList/12?projectId=12&pageNum=1',
    result: none,
  },
  {
    name: 'the partner kind is the whole body',
    call: () => getMyServiceCategory('2'),
    reply: none,
    request: 'POST /credit/system/getMyServiceCategory 2',
    result: none,
  },
  {
    name: 'the signed-in user is asked for without an id',
    call: () => getUser(),
    reply: none,
    request: 'GET /system/user/',
    result: none,
  },
  {
    name: 'the power-of-attorney template comes as bytes',
    call: () => exportpdf(),
    reply: template,
    request: 'GET /web/register/exportpdf',
    result: bytes,
  },
  {
    name: 'the QR code comes as bytes',
    call: () => getQRCode(),
    reply: template,
    request: 'GET /web/register/QRCode',
    result: bytes,
  },
  {
    name: 'the examinations come without their envelope',
    call: () => getExaminationList(),
    reply: { code: 200, data: exams },
    request: 'GET /examination/list',
    result: exams,
  },
  {
    name: 'no examinations are an empty list',
    call: () => getExaminationList(),
    reply: { code: 200 },
    request: 'GET /examination/list',
    result: [],
  },
  {
    name: 'questions whose first is missing are an empty list',
    // A single null is enough for this case: [null] has length 1, yet the result must be empty.
    call: () => getExaminationQuestions(9),
    reply: { code: 200, data: [null] },
    request: 'GET /examination/questions/9',
    result: [],
  },
  {
    name: 'answers are sent as a list and marked in the whole reply',
    call: () => submitExamination(9, answers),
    reply: marked,
    request: `POST /examination/submit/9 ${JSON.stringify(answers)}`,
    result: marked,
  },
])
