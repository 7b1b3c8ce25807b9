/*
 * Drives the composables and the file opener without a screen. Most list, submission and look-up
 * tests pass in a hand-controlled call: the test releases answers or failures in an order of its
 * choosing, then compares the queries sent with the state left behind. The tests for logins,
 * dictionaries and files replace fetch or the feedback functions instead. Several tests move the
 * clock without switching fake timers on, so they need fake timers to be on before they start.
 */
import { expect, test, vi } from 'vitest'
import { createPinia, setActivePinia } from 'pinia'
import { effectScope } from 'vue'
import { useApprovers } from '@/composables/useApprovers'
import { useDict, useOpenDict } from '@/composables/useDict'
import { useContent } from '@/composables/useContent'
import { overtaken, useLatest } from '@/composables/useLatest'
import { usePagedList } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import * as documents from '@/platform/documents'
import * as feedback from '@/platform/feedback'
import { tabBar } from '@/platform/tabBar'
import { config } from '@/settings'
import { roleColor, useAppStore } from '@/store/app'
import { setToken } from '@/utils/auth'
import { openFile } from '@/utils/openFile'
import { unreachable } from '@/utils/request'
import { serverAnswers } from '../api/calls'
import { settled } from '../openScreen'

/** A call whose answers the test gives in its own order. */
function heldBack<Answer>() {
  // Calls sit here in the order they were sent, whatever the order of their answers, so `calls[1]`
  // is the second request. One more request in the middle of a test shifts the indexes after it.
  const calls: {
    query: Record<string, unknown>
    answer(value: Answer): Promise<void>
    fail(failure?: string): Promise<void>
  }[] = []
  const call = (query: Record<string, unknown>) =>
    new Promise<Answer>((resolve, reject) => {
      // The shallow copy keeps the query as it was at sending. If a composable changes the same
      // object afterwards, the comparison still sees the earlier values.
      calls.push({
        query: { ...query },
        // Resolves first and then returns the promise of `settled()`, so a test that awaits the
        // answer goes on only after the work hanging on it has had its turn.
        answer: (value) => (resolve(value), settled()),
        // The default reason is the plain string '500', not an Error; the submission test compares
        // it with `toBe`.
        fail: (failure = '500') => (reject(failure), settled()),
      })
    })
  return { call, calls }
}

/**
 * Rows are running numbers, which makes a lost or doubled row visible. `page(20)` has min(10, 25 -
 * 20) = 5 rows, 20 to 24. Past the end the length is negative, which `Array.from` treats as 0:
 * `page(40)` has no rows but still a total of 25.
 */
const page = (first: number, total = 25) => ({
  rows: Array.from({ length: Math.min(10, total - first) }, (_, i) => first + i),
  total,
})

test('a list grows page by page and asks again for the page that has failed', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  const list = usePagedList(call, { name: '' })
  // Creating the list has already sent the first request, so nothing had to be called before this
  // answer.
  await calls[0]!.answer(page(0))
  expect(list).toMatchObject({ state: 'idle', total: 25 })

  // Scrolling can ask twice in a row. The second call must be dropped while page 2 is under way,
  // hence two requests in all and not three.
  void list.more()
  void list.more()
  expect(calls).toHaveLength(2)
  await calls[1]!.fail()
  expect([list.state, list.rows.length]).toEqual(['error', 10])

  // After a failure `more()` must repeat page 2. Had the page number moved on with the failed try,
  // rows 10 to 19 would be skipped.
  void list.more()
  expect(calls[2]!.query).toMatchObject({ pageNum: 2, pageSize: 10 })
  await calls[2]!.answer(page(10))
  void list.more()
  await calls[3]!.answer(page(20))
  expect([list.state, list.rows]).toEqual(['done', page(0, 25).rows.concat(page(10).rows, page(20).rows)])
  // All 25 rows are there and the state is 'done', so another `more()` sends nothing.
  await list.more()
  expect(calls).toHaveLength(4)
})

test('the answer to an older query never reaches the rows, and filters take effect with a search', async () => {
  const { call, calls } = heldBack<{ rows: string[]; total: number }>()
  // `onReset` runs over the restored start values: the list starts with tab '1', but a reset ends
  // with tab '2'.
  const list = usePagedList(call, { name: '', tab: '1' }, { onReset: (query) => (query.tab = '2') })
  list.query.name = '新'
  // A reload repeats the filters last applied. The name typed one line above is not among them
  // until `search()` takes it over.
  void list.reload()
  expect(calls[1]!.query.name).toBe('')
  void list.search()
  expect(calls[2]!.query.name).toBe('新')
  // The newest request is answered first. The late answer and the late failure that follow belong
  // to overtaken requests, so neither the rows nor the state may change: one row of one stays
  // 'done'.
  await calls[2]!.answer({ rows: ['new'], total: 1 })
  await calls[0]!.answer({ rows: ['old'], total: 1 })
  await calls[1]!.fail()
  expect([list.rows, list.state]).toEqual([['new'], 'done'])

  void list.reset()
  expect(calls[3]!.query).toMatchObject({ name: '', tab: '2', pageNum: 1 })
  await calls[3]!.fail()
  // The first page is still the one that is missing.
  void list.more()
  expect(calls[4]!.query.pageNum).toBe(1)
})

test('what another search has found is gone at once; loading again keeps the rows until the answer', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  const list = usePagedList(call, { tab: 0 })
  await calls[0]!.answer(page(0))
  void list.reload()
  expect(list.rows).toHaveLength(10)
  // Nothing is awaited between the search and the check, so the rows must be cleared in the same
  // step. Rows of the old filters would otherwise stand under the new ones until the answer.
  void list.search()
  expect(list).toMatchObject({ rows: [], total: 0, pageNum: 0, state: 'loading' })
})

test('pulling down takes the filters as they stand, and the pages that follow belong to them', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  const list = usePagedList(call, { name: '' })
  await calls[0]!.answer(page(0))
  list.query.name = '总部'
  // Unlike a reload, `refresh()` applies the filters as typed; unlike a search, it leaves the old
  // rows in place until the answer.
  void list.refresh()
  expect(list.rows).toHaveLength(10)
  await calls[1]!.answer(page(0))
  // Typed after the refresh and not applied. Page 2 must still ask for the name that page 1 was
  // loaded with, or the list would mix the results of two queries.
  list.query.name = '总部大楼'
  void list.more()
  expect(calls.map(({ query }) => [query.name, query.pageNum])).toEqual([
    ['', 1],
    ['总部', 1],
    ['总部', 2],
  ])
})

test('loading again brings all rows that were there, also at the second try; pulling down the first page', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  const list = usePagedList(call)
  await calls[0]!.answer(page(0, 45))
  void list.more()
  await calls[1]!.answer(page(10, 45))
  // Two pages are loaded, so the reload asks for both at once: page 1 with a size of 20.
  void list.reload()
  await calls[2]!.fail()
  // `more()` after the failed reload repeats that same request of 20 rows instead of going on to
  // page 3.
  void list.more()
  const rows = [...page(0, 45).rows, ...page(10, 45).rows]
  await calls[3]!.answer({ rows, total: 45 })
  expect([list.rows, list.state]).toEqual([rows, 'idle'])
  // After the large request the count goes back to normal steps: 20 rows are two pages of 10, so
  // the next is page 3 with size 10, starting at row 20.
  void list.more()
  await calls[4]!.answer(page(20, 45))
  void list.refresh()
  await calls[5]!.answer(page(0, 45))
  expect(calls.map(({ query }) => [query.pageNum, query.pageSize])).toEqual([
    [1, 10],
    [2, 10],
    [1, 20],
    [1, 20],
    [3, 10],
    [1, 10],
  ])
})

test('loading again keeps its rows where the server gives no pages that large', async () => {
  const all = Array.from({ length: 100 }, (_, i) => i)
  const list = usePagedList(async ({ pageNum, pageSize }) => {
    const first = (pageNum - 1) * pageSize
    // This server caps a page at 25 rows whatever size is asked for. One request for 60 rows would
    // bring rows 0 to 24 and lose 35 that were on the screen.
    return { rows: all.slice(first, first + Math.min(25, pageSize)), total: 100 }
  })
  // The first load plus five times `more()` makes 6 pages, 60 rows. Waiting at the start of each
  // round lets the first load finish, since `more()` is dropped while a load is under way.
  for (let page = 1; page <= 5; page++) {
    await settled()
    await list.more()
  }
  await list.reload()
  expect([list.rows, list.pageNum]).toEqual([all.slice(0, 60), 6])
})

test('rows that could not be loaded again are asked for once more by themselves, until the list is closed', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  // The scope takes the place of a component: stopping it is what closing the screen does to the
  // list.
  const scope = effectScope()
  const list = scope.run(() => usePagedList(call))!
  await calls[0]!.answer(page(0))
  void list.reload()
  // The reason matters: `unreachable` leads to a new try without any call from the test.
  await calls[1]!.fail(unreachable)
  await vi.advanceTimersByTimeAsync(5000)
  await calls[2]!.fail(unreachable)
  await vi.advanceTimersByTimeAsync(5000)
  // The second wait is longer than the first. 5 seconds were enough for the first repeat, but now
  // the request goes out only in the next 5.
  expect(calls).toHaveLength(3)
  await vi.advanceTimersByTimeAsync(5000)
  await calls[3]!.fail(unreachable)
  scope.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls).toHaveLength(4)
})

test('a list that replaces its pages shows one at a time; one without a total ends with a short page', async () => {
  const replacing = usePagedList(async ({ pageNum }) => page((pageNum - 1) * 10), {}, { pages: 'replace' })
  await replacing.turnTo(3)
  expect([replacing.rows, replacing.pageNum, replacing.state]).toEqual([page(20).rows, 3, 'idle'])
  // 25 rows fill three pages, so page 5 would be empty. The list stays on page 3 with its rows.
  await replacing.turnTo(5)
  expect([replacing.rows, replacing.pageNum]).toEqual([page(20).rows, 3])

  // These answers are bare rows without a total. Ten rows are a full page, so more may follow and
  // the state is 'idle'; the empty string counts as a page without rows and ends the list.
  const older = usePagedList(async ({ pageNum }) => (pageNum === 1 ? page(0).rows : ('' as const)))
  await older.reload()
  expect(older.state).toBe('idle')
  await older.more()
  expect([older.state, older.rows.length]).toEqual(['done', 10])
})

test('a list that waits for its filters is not started by scrolling', async () => {
  const { call, calls } = heldBack<ReturnType<typeof page>>()
  const list = usePagedList(call, { name: '' }, { lazy: true })
  // Before the first search a lazy list has no query to continue, so `more()` does nothing. Once
  // the search is answered it goes on with page 2 as usual.
  await list.more()
  expect(calls).toHaveLength(0)
  void list.search()
  await calls[0]!.answer(page(0))
  void list.more()
  expect(calls[1]!.query.pageNum).toBe(2)
})

test('a submission runs once, and again after a failure; a throttle counts from its start', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const { call, calls } = heldBack<string>()
  const save = useSubmit(call)
  const record = {}
  const first = save(record)
  // The same record again is a double tap and is dropped silently. A different record, further
  // down, gets a message, as its data would be lost unnoticed.
  void save(record)
  expect([calls.length, save.pending, toast.mock.calls]).toEqual([1, true, []])
  // Another record would be dropped without a word.
  void save({})
  expect([calls.length, toast.mock.calls]).toEqual([1, [['上一项尚未完成，请稍后再试']]])
  // Not awaited on purpose: the next line attaches the handler to `first` before the rejection
  // arrives, which would otherwise count as unhandled.
  void calls[0]!.fail()
  await expect(first).rejects.toBe('500')
  expect(save.pending).toBe(false)
  void save({})
  expect(calls).toHaveLength(2)

  const send = vi.fn(async (_id?: number) => {})
  const throttled = useSubmit(send, { every: 1000 })
  await throttled()
  // The window of 1000 ms opens with the first call: at 999 ms a repeat is dropped, at 1000 ms it
  // goes out.
  vi.advanceTimersByTime(999)
  await throttled()
  expect(send).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1)
  await throttled()
  expect(send).toHaveBeenCalledTimes(2)
  // Other arguments are another submission, so the throttle lets this one through at once.
  await throttled(1)
  expect(send).toHaveBeenCalledTimes(3)
})

test('whoever waits for an overtaken load goes on with what the newest one brings', async () => {
  const { call, calls } = heldBack<string>()
  // Creating the content sends `calls[0]`, which stays unanswered. The two `load()` calls are
  // therefore `calls[1]` and `calls[2]`.
  const content = useContent(() => call({}))
  const seen: unknown[] = []
  const first = content.load().then(() => seen.push(content.value))
  void content.load()
  // `first` belongs to this answer but has been overtaken, so it must stay pending. If it resolved
  // now, its reader would go on with outdated content.
  await calls[1]!.answer('old')
  expect(seen).toEqual([])
  await calls[2]!.answer('new')
  await first
  expect(seen).toEqual(['new'])
})

test('of overlapping look-ups the last one counts, whatever comes of the others', async () => {
  const latest = useLatest()
  const { call, calls } = heldBack<string>()
  const seen: string[] = []
  for (const name of ['a', 'b', 'c'])
    latest(call({ name })).then(
      (answer) => seen.push(answer),
      (failure) => seen.push(failure as string),
    )
  await calls[2]!.answer('c')
  await calls[0]!.answer('a')
  // 'b' fails with a reason of its own, yet its caller gets `overtaken`: an outdated failure
  // should not be told as a current one.
  await calls[1]!.fail()
  // Whoever waits for an outdated one is not left waiting: a button would stay busy.
  expect(seen).toEqual(['c', overtaken, overtaken])
})

// Each row gives the outcome, the server's reply, the user chosen and the number of messages. A
// reply without `data` differs from an empty list: only the former shows a message. With several
// candidates the first one is chosen, here 3.
test.each([
  ['none', {}, undefined, 1],
  ['empty', { data: [] }, undefined, 0],
  [
    'some',
    {
      data: [
        { userId: 3, nickName: '王' },
        { userId: 4, nickName: '李' },
      ],
    },
    3,
    0,
  ],
])('candidate approvers: %s', async (outcome, reply, chosen, messages) => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const approvers = useApprovers(async () => reply)
  expect(await approvers.load()).toBe(outcome)
  expect(approvers.userId).toBe(chosen)
  expect(toast).toHaveBeenCalledTimes(messages)
})

test('a login that turns out to be expired leaves whoever has signed in meanwhile their look', async () => {
  setActivePinia(createPinia())
  const app = useAppStore()
  let expire = (_reply: Response) => {}
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (expire = resolve)))
  setToken('old')
  // Started with the old login and kept open: its fetch resolves only through `expire`, after the
  // new login has been loaded.
  const old = app.initUserInfo()
  setToken('new')
  serverAnswers({ user: { userId: 106, userName: 'region' }, roles: ['region'], data: {} })
  await app.initUserInfo()
  expire(Response.json({ code: 401 }))
  await old
  expect(tabBar.selectedColor).toBe(roleColor.staff)
  app.forgetUser()
})

test('a dictionary is asked for once, and a failed one again', async () => {
  setActivePinia(createPinia())
  vi.spyOn(feedback, 'toast').mockReturnValue()
  serverAnswers({ code: 500 })
  useDict('order_type')
  await vi.waitFor(() => expect(feedback.toast).toHaveBeenCalled())
  const sent = serverAnswers({ data: [{ dictLabel: '维修', dictValue: '0' }] })
  const [first, second] = [useDict('order_type'), useDict('order_type')]
  // Taken before the answer arrives. The rows must show up in this very object, since a screen may
  // have picked it up just as early.
  const kept = first.type.order_type
  await vi.waitFor(() => expect(second.label.order_type).toEqual({ 0: '维修' }))
  expect(kept).toMatchObject([{ label: '维修', value: '0' }])
  expect(sent).toHaveLength(1)
})

test('the mall has its dictionaries from the open address, whoever is signed in', async () => {
  setActivePinia(createPinia())
  setToken('secret')
  const sent = serverAnswers({ data: [] })
  useDict('order_type')
  useOpenDict('op_product_color')
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(JSON.stringify(sent[0])).toContain('/system/dict/data/type/order_type')
  expect(JSON.stringify(sent[1])).toContain('/app/dict/type/op_product_color')
})

/**
 * Lies on the own server and ends like a PDF, but its path confirms an offer. With the login
 * attached, merely opening it could change an order.
 */
const changingCall = `${config.baseUrl}/bus/order/confirmOffer/2?/%E6%B8%85%E5%8D%95.pdf`

// The last column is the address that fetch must receive; undefined means nothing is fetched and a
// message appears instead.
test.each([
  [
    'another host',
    'https://files.example/a/%E5%90%88%E5%90%8C.pdf',
    'https://files.example/a/%E5%90%88%E5%90%8C.pdf',
  ],
  ['the own server', `${config.baseUrl}/a.pdf`, `${config.baseUrl}/a.pdf`],
  ['a call that accepts a quote', changingCall, changingCall],
  ['a script', 'javascript:alert(1)', undefined],
  ['no valid address', 'https://', undefined],
])('a file of %s is opened without the login', async (_, address, asked) => {
  setToken('secret')
  const open = vi.spyOn(documents, 'openDocument').mockResolvedValue()
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response('x'))
  vi.stubGlobal('fetch', fetch)
  await openFile(address).catch(() => {})
  expect(fetch.mock.lastCall?.[0]).toBe(asked)
  expect(new Headers(fetch.mock.lastCall?.[1].headers).has('Authorization')).toBe(false)
  expect([open.mock.calls.length, toast.mock.calls.length]).toEqual(asked ? [1, 0] : [0, 1])
})

// A refusal can come with HTTP status 200 and its code in the body, so the body counts too. Each
// row needs its own Response, because a body can be read only once.
test.each([
  ['is gone', `${config.baseUrl}/a.pdf`, new Response('', { status: 404 }), '文件打开失败'],
  [
    'is gone from another host',
    'https://files.example/a.pdf',
    new Response('', { status: 404 }),
    '文件打开失败',
  ],
  ['is refused', `${config.baseUrl}/a.pdf`, Response.json({ code: 500, msg: '文件已过期' }), '文件已过期'],
  ['is a call that needs the login', changingCall, Response.json({ code: 401 }), '文件打开失败'],
])('a file that %s is a failure, which ends the busy text', async (_, address, reply, message) => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.stubGlobal('fetch', async () => reply)
  await expect(openFile(address)).rejects.toBeDefined()
  expect(feedback.toast).toHaveBeenCalledExactlyOnceWith(message)
  await vi.waitFor(() => expect(document.body.textContent).not.toContain('下载中'))
})

test.each([
  ['https://files.example/a.pdf', 1],
  [`${config.baseUrl}/a.pdf`, 0],
])('%s, whose host lets no script read it, opens in %d windows', async (url, windows) => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  // This is how fetch fails when another host does not permit reading, the same TypeError as
  // without network. For a foreign address a window can still show the file, while for the own
  // server it is a plain failure.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  const page = { opener: window }
  const open = vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window)
  const opened = openFile(url).catch(() => {})
  if (windows) {
    // The window may open only from the click on this button, because browsers block windows that
    // are not opened by a tap. Hence no window before it, and `opener` is cut off right after it,
    // without waiting.
    const button = await vi.waitFor(() => document.querySelector<HTMLElement>('.van-dialog__confirm')!)
    expect(open).not.toHaveBeenCalled()
    button.click()
    // Within the tap.
    expect(page.opener).toBeNull()
  }
  await opened
  expect([open.mock.calls.length, toast.mock.calls.length]).toEqual([windows, 1 - windows])
})
