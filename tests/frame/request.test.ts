/*
 * Checks the request layer and the API functions built on it against replaced network functions.
 * For a call three things count: what it resolves or rejects with, which message the user saw, and
 * whether the failure is marked as reported so that no one tells it again. Every test starts
 * signed in, with silent messages and a dialog answered with no; a test that needs another answer
 * replaces it after that.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadFiles, uploadPicture } from '@/api/common'
import { consult } from '@/api/consultApi'
import * as mall from '@/api/mallApi'
import { userObj } from '@/api/registerApi'
import { saveSalesTaskList } from '@/api/salesTaskListApi'
import { addOrderItemMaterial } from '@/api/serviceWorkflowApi'
import { uploadAvatar } from '@/api/userApi'
import { addWorksignin } from '@/api/workSigninApi'
import * as feedback from '@/platform/feedback'
import { keepFile } from '@/platform/files'
import { config } from '@/settings'
import { getToken, setToken } from '@/utils/auth'
import { ossUpload } from '@/utils/ossUpload'
import { isReported } from '@/utils/reported'
import { askBeforeAgain, request, requestBinary, upload } from '@/utils/request'
import { serverAnswers } from '../api/calls'

/**
 * Gives the latest message, or undefined if there was none, so `toBeUndefined()` means that the
 * user was told nothing. It needs the spy set up before each test.
 */
const shown = () => vi.mocked(feedback.toast).mock.lastCall?.[0]
const bytesOf = (text: string) => new TextEncoder().encode(text).buffer
const noNetwork = '无法连接网络，请检查WIFI或移动数据是否正常'
const unknown = '系统未知错误，请反馈给管理员'
const expired = '无效的会话，或者会话已过期，请重新登录。'

beforeEach(() => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  // The answer no keeps the user where they are: after a 401 the token must still be there.
  vi.spyOn(feedback, 'showConfirm').mockResolvedValue({ confirm: false })
  setToken('secret')
})

// Empty strings and null are left out of the address. A nested object is written with brackets, so
// `params.beginCreateTime` becomes `params[beginCreateTime]`, percent-encoded.
test.each([
  ['/a', {}, 'GET /a'],
  ['/a?x=1', undefined, 'GET /a?x=1'],
  [
    '/a',
    { pageNum: 1, name: '上海 & 北京', none: '', nothing: null },
    `GET /a?pageNum=1&name=${encodeURIComponent('上海 & 北京')}`,
  ],
  ['/a', { params: { beginCreateTime: '2026-01-01' } }, 'GET /a?params%5BbeginCreateTime%5D=2026-01-01'],
])('%s with %j asks for %s', async (url, params, sent) => {
  const requests = serverAnswers({ code: 200 })
  await request({ url, params })
  expect(requests).toEqual([sent])
})

// A missing code and the code 0 count as success, just like 200. Rows are spread into arguments,
// so the last one needs its double brackets to pass the array `[1, 2]` as the body.
test.each([[{ code: 200, data: 1 }], [{ data: 1 }], [{ code: 0, data: 1 }], [[1, 2]]])(
  '%j is a success',
  async (body) => {
    serverAnswers(body)
    expect(await request({ url: '/a' })).toEqual(body)
    expect(shown()).toBeUndefined()
  },
)

// `null` and `"done"` are valid JSON, so parsing alone does not tell them from an answer; the
// result must also be an object.
test.each(['<!doctype html><title>Login</title>', '', 'null', '"done"'])(
  'an answer that is no record is a failure: %j',
  async (body) => {
    serverAnswers(body)
    const { path } = keepFile(new Blob(['x']), 'x.png')
    for (const call of [() => request({ url: '/a' }), () => upload({ url: '/a', filePath: path })]) {
      // Clears the message of the call before, so that the check below proves that this one has
      // shown its own.
      vi.mocked(feedback.toast).mockClear()
      await expect(call()).rejects.toSatisfy(isReported)
      expect(shown()).toBe(unknown)
    }
  },
)

// The reasons differ in type: 500 rejects with the string '500', while 403 and 601 reject with
// numbers. For 403 the server's own text is replaced by a fixed one, and 401 shows no message
// because a dialog asks instead.
test.each([
  [{ code: 401 }, undefined, expired],
  [{ code: 403, msg: '别的话' }, '当前操作没有权限', 403],
  [{ code: 500, msg: '库存不足' }, '库存不足', '500'],
  [{ code: 601, msg: '已提交' }, '已提交', 601],
  [{ code: 601 }, unknown, 601],
])('%j is refused with "%s"', async (body, message, failure) => {
  serverAnswers(body)
  await expect(request({ url: '/a' })).rejects.toBe(failure)
  expect(shown()).toBe(message)
  expect(getToken()).toBe('secret')

  // A document that turns out to be a refusal is one.
  await expect(requestBinary({ url: '/a' })).rejects.toBe(failure)
  await expect(request({ url: '/a', responseType: 'blob' })).rejects.toBe(failure)
})

// The second body is valid JSON without a code, which would pass as a success with status 200. The
// HTTP status has to be looked at first.
test.each(['<h1>Bad Gateway</h1>', '{"error":"Internal Server Error"}'])(
  'what a gateway says in place of the server is a failure: %s',
  async (body) => {
    vi.stubGlobal('fetch', async () => new Response(body, { status: 502 }))
    const failure = await request({ url: '/a' }).catch((reason: unknown) => reason)
    expect([shown(), isReported(failure)]).toEqual(['系统接口502异常', true])
    await expect(requestBinary({ url: '/a' })).rejects.toThrow('502')
  },
)

// The page comes with a successful status, so only its content gives it away. Without this check,
// it would be saved as if it were the document.
test('a page in place of a document is a failure', async () => {
  serverAnswers('<!DOCTYPE html><html><body>请稍候</body></html>')
  await expect(requestBinary({ url: '/a' })).rejects.toThrow('page')
  await expect(request({ url: '/a', responseType: 'blob' })).rejects.toThrow('page')
  expect(shown()).toBe(unknown)
})

test('documents arrive as bytes, and an answer that holds an address stays an answer', async () => {
  serverAnswers('%PDF-1.7')
  expect(await requestBinary({ url: '/a' })).toEqual(bytesOf('%PDF-1.7'))
  // Although a blob was asked for, this body is a JSON record with the code 200. It comes back as
  // a record, so that the caller can read the address from it.
  serverAnswers({ code: 200, data: 'https://files.example/a.pdf' })
  expect(await request({ url: '/a', responseType: 'blob' })).toMatchObject({
    data: 'https://files.example/a.pdf',
  })
})

test('a mistake in the call itself is not told as a missing network', async () => {
  serverAnswers({ code: 200 })
  // An object that contains itself makes `JSON.stringify` throw a TypeError, the same class that
  // fetch uses for a missing network. Judging by the class alone would blame the connection for a
  // programming mistake.
  const data: { self?: object } = {}
  data.self = data
  const failure = await request({ url: '/a', method: 'post', data }).catch((reason: unknown) => reason)
  expect([failure instanceof TypeError, isReported(failure), shown()]).toEqual([true, false, undefined])
})

test('without network, and without an answer in time', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  await expect(request({ url: '/a' })).rejects.toBe('连接异常')
  expect(shown()).toBe(noNetwork)

  // This fetch gives no answer by itself and ends only through the abort signal, so the rejection
  // shows that the time limit really aborts the call.
  vi.stubGlobal(
    'fetch',
    (_url: string, { signal }: RequestInit) =>
      new Promise((_, reject) => {
        signal!.addEventListener('abort', () => reject(signal!.reason))
      }),
  )
  // The expectation is attached before the clock moves; otherwise the rejection would arrive while
  // nobody handles it.
  const document = expect(requestBinary({ url: '/a' })).rejects.toBe('连接异常')
  await vi.advanceTimersByTimeAsync(10_000)
  await document
})

/**
 * `time` is the number of the try. Tests put it into the data to make two tries differ where real
 * ones would, for instance in the position.
 */
type Try = (time: number) => Promise<unknown>
const noAnswer = () => vi.stubGlobal('fetch', vi.fn().mockRejectedValue(new TypeError('Failed to fetch')))

// A lost answer leaves open whether the server has added the record. The next try must ask
// although its data differ: another status, another latitude, another picture address.
test.each<[string, Try]>([
  ['a quote line', () => addOrderItemMaterial({ orderId: 5, materialName: '筒灯', materialCount: 2 })],
  [
    'a sales task that is saved, then submitted',
    (time) => saveSalesTaskList({ taskPrice: 9, taskStatus: time }),
  ],
  ['a sign-in a metre further on', (time) => addWorksignin({ spotOrderId: 1, type: '1', latitude: time })],
  [
    'a question whose pictures are stored anew',
    (time) => consult({ demand: '漏水', imageUrl: `/${time}.png` }),
  ],
])('%s may have been added without an answer: it goes out again on demand only', async (_what, add) => {
  const ask = vi.fn(async () => false)
  askBeforeAgain(ask)
  noAnswer()
  await expect(add(1)).rejects.toBe('连接异常')
  expect(ask).not.toHaveBeenCalled()

  // The network is back, but the user says no: the call ends with 'cancel' and nothing is sent.
  const sent = serverAnswers({ code: 200 })
  await expect(add(2)).rejects.toBe('cancel')
  expect(sent).toEqual([])
  ask.mockResolvedValue(true)
  await add(2)
  // What has been answered leaves no doubt.
  await add(3)
  // Two questions, for the refused and the confirmed `add(2)`; two requests, for the confirmed one
  // and `add(3)`.
  expect([ask.mock.calls.length, sent.length]).toEqual([2, 2])
})

// These calls go out again without a question. The second try also ends with the connection
// failure and not with 'cancel', which shows that it reached the network.
test.each<[string, Try]>([
  ['reading a registration', () => userObj({ userId: 1, registerRoleId: 7 })],
  ['buying at once', () => mall.placeorderdirectly({ productId: 4 })],
  ['opening an order to confirm it', () => mall.confirmOrderSub({ id: 1 })],
  ['the numbers in the cart', () => mall.editCartList([{ id: 1, num: 2 }])],
  ['the points for an order', () => mall.updateOrderintegral({ id: 1, integral: 5 })],
  ['the last searches', () => mall.addLastSearch([{ name: '灯' }])],
])('%s never asks', async (_what, send) => {
  const ask = vi.fn(async () => false)
  askBeforeAgain(ask)
  noAnswer()
  for (const time of [1, 2]) await expect(send(time)).rejects.toBe('连接异常')
  expect(ask).not.toHaveBeenCalled()
})

test('an upload sends its file as a form', async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) =>
    Response.json({ code: 200, imgUrl: '/a.png' }),
  )
  vi.stubGlobal('fetch', fetch)
  const { path } = keepFile(new Blob(['x']), 'x.png')
  expect(await upload({ url: '/a', filePath: path })).toEqual({ code: 200, imgUrl: '/a.png' })
  const [url, { body, headers }] = fetch.mock.lastCall!
  expect(url).toBe(`${config.baseUrl}/a`)
  expect(((body as FormData).get('file') as File).name).toBe('x.png')
  expect(new Headers(headers).get('Authorization')).toBe('Bearer secret')
})

// The code 200 alone is not enough: without an address the caller could not refer to the file, so
// the upload counts as failed.
test.each([
  ['files', (path: string) => uploadFiles([path])],
  ['a picture', uploadPicture],
  ['an avatar', (filePath: string) => uploadAvatar({ filePath })],
])('%s whose address the server does not tell were not stored', async (_what, send) => {
  serverAnswers({ code: 200 })
  await expect(send(keepFile(new Blob(['x']), 'x.png').path)).rejects.toSatisfy(isReported)
  expect(shown()).toBe('上传失败，请重试')
})

test('an upload takes as long as something moves', async () => {
  let sending: { onprogress?: (progress: object) => void } = {}
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      upload = {}
      open() {}
      setRequestHeader() {}
      /**
       * Does nothing and fires no event, so the promise has to be rejected by the time limit
       * itself.
       */
      abort() {}
      send() {
        sending = this.upload
      }
    },
  )
  const progress = vi.spyOn(feedback, 'showProgress')
  const { path } = keepFile(new Blob(['x']), 'x.mp4')
  const outcome = upload({ url: '/a', filePath: path }).catch((failure: unknown) => failure)
  // The three steps take 150 seconds, far beyond the limit of 60, and yet nothing fails, because
  // each progress event starts the limit anew. After the last event 59 seconds pass quietly, and
  // one more ends the upload.
  for (const loaded of [20, 45, 99]) {
    await vi.advanceTimersByTimeAsync(50_000)
    sending.onprogress!({ loaded, total: 100 })
  }
  expect(progress.mock.calls).toEqual([[20], [45], [99]])
  await vi.advanceTimersByTimeAsync(59_000)
  expect(shown()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(1000)
  expect([isReported(await outcome), shown()]).toEqual([true, '系统接口请求超时'])
})

test('whoever waits for a call is asked once about their expired login, and again at the next try', async () => {
  // Holds the dialogs open: each question waits here until the test answers it.
  const answers: ((answer: { confirm: boolean }) => void)[] = []
  const ask = vi
    .spyOn(feedback, 'showConfirm')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  serverAnswers({ code: 401 })
  const { path } = keepFile(new Blob(['x']), 'x.png')

  // Nobody waits for a background call, so it fails without a dialog. A call sent without the
  // token, such as the login, has no session that could expire; it gets a message and the bare
  // code.
  await expect(request({ url: '/poll', background: true })).rejects.toBe(expired)
  await expect(request({ url: '/login', headers: { isToken: false } })).rejects.toBe(401)
  expect(shown()).toBe('认证失败，无法访问系统资源')
  expect(ask).not.toHaveBeenCalled()

  let answerLate = (_reply: Response) => {}
  const { fetch } = globalThis
  // `late` is sent through a fetch that waits. The former fetch is put back at once, so the calls
  // below get their 401 directly.
  vi.stubGlobal('fetch', () => new Promise((resolve) => (answerLate = resolve)))
  const late = request({ url: '/late' })
  vi.stubGlobal('fetch', fetch)
  const calls = [request({ url: '/a' }), requestBinary({ url: '/b' }), upload({ url: '/c', filePath: path })]
  for (const call of [...calls, ossUpload(path, 'x.png')]) await expect(call).rejects.toBe(expired)
  expect(ask.mock.calls).toEqual([['登录状态已过期，您可以继续留在该页面，或者重新登录?']])

  answers[0]!({ confirm: false })
  // Lets the answer to the dialog take effect before the late 401 comes in.
  await Promise.resolve()
  // This request was sent before the user said no, so its 401 tells nothing new and must not ask
  // again. The request further down is a new try and does.
  answerLate(Response.json({ code: 401 }))
  await expect(late).rejects.toBe(expired)
  expect(ask).toHaveBeenCalledTimes(1)
  await expect(request({ url: '/a' })).rejects.toBe(expired)
  expect(ask).toHaveBeenCalledTimes(2)
})

test('the login goes with an upload to the own server alone', async () => {
  const own = config.uploadUrl
  const sent = serverAnswers({ url: 'https://files.example/x.png' })
  // The loop assigns straight to `config.uploadUrl`, so each round uploads to another address. The
  // settings are shared, which is why the old value is put back afterwards.
  for (config.uploadUrl of [own, 'https://files.example/put'])
    await ossUpload(keepFile(new Blob(['x']), 'x.png').path, 'x.png')
  config.uploadUrl = own
  expect(sent.map((one) => one.endsWith('without token'))).toEqual([false, true])
})

test('addresses of stored files can be joined with ","', async () => {
  serverAnswers({ url: 'https://files.example/a,b.pdf', data: 'https://files.example/a,b.pdf' })
  const { path } = keepFile(new Blob(['x']), 'a,b.pdf')
  const addresses = [(await ossUpload(path, 'a,b.pdf')).msg, await uploadFiles([path])]
  // A bare comma would split one address into two when a joined list is taken apart; as `%2C` it
  // survives.
  expect(addresses).toEqual(Array(2).fill('https://files.example/a%2Cb.pdf'))
})

test('where the phone stores nothing, values last as long as the page', () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // Keeps hold of the real storage before it is replaced, so that the checks below look at what is
  // really stored.
  const { localStorage } = globalThis
  const setItem = () => {
    throw new DOMException('full', 'QuotaExceededError')
  }
  // Removing still works in a full storage. The old 'secret' must go from it, or it would come
  // back as the login when the page is loaded again; hence the null below.
  const removeItem = (key: string) => localStorage.removeItem(key)
  vi.stubGlobal('localStorage', { setItem, removeItem, getItem: () => null })
  setToken('new')
  expect([getToken(), localStorage.getItem('App-Token')]).toEqual(['new', null])
  // With the real storage back, a new value must reach it and also replace the one held in memory.
  vi.unstubAllGlobals()
  setToken('newer')
  expect([getToken(), localStorage.getItem('App-Token')]).toEqual(['newer', 'newer'])
})
