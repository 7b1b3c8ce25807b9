import { beforeEach, expect, test, vi } from 'vitest'
import * as feedback from '@/platform/feedback'
import { keepFile } from '@/platform/files'
import { config } from '@/settings'
import { getToken, setToken } from '@/utils/auth'
import { isReported } from '@/utils/reported'
import { request, requestBinary, upload } from '@/utils/request'
import { serverAnswers } from '../api/calls'

const shown = () => vi.mocked(feedback.toast).mock.lastCall?.[0]
const bytesOf = (text: string) => new TextEncoder().encode(text).buffer
const noNetwork = '无法连接网络，请检查WIFI或移动数据是否正常'
const unknown = '系统未知错误，请反馈给管理员'
const expired = '无效的会话，或者会话已过期，请重新登录。'

beforeEach(() => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  setToken('secret')
})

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

test.each([[{ code: 200, data: 1 }], [{ data: 1 }], [{ code: 0, data: 1 }], [[1, 2]], ['Bad Gateway']])(
  '%j is a success',
  async (body) => {
    serverAnswers(body)
    expect(await request({ url: '/a' })).toEqual(body)
    expect(shown()).toBeUndefined()
  },
)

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

test.each(['<h1>Bad Gateway</h1>', '{"error":"Internal Server Error"}'])(
  'what a gateway says in place of the server is a failure: %s',
  async (body) => {
    vi.stubGlobal('fetch', async () => new Response(body, { status: 502 }))
    const failure = await request({ url: '/a' }).catch((reason: unknown) => reason)
    expect([shown(), isReported(failure)]).toEqual(['系统接口502异常', true])
    await expect(requestBinary({ url: '/a' })).rejects.toThrow('502')
  },
)

test('documents arrive as bytes, and an answer that holds an address stays an answer', async () => {
  serverAnswers('%PDF-1.7')
  expect(await requestBinary({ url: '/a' })).toEqual(bytesOf('%PDF-1.7'))
  serverAnswers({ code: 200, data: 'https://files.example/a.pdf' })
  expect(await request({ url: '/a', responseType: 'blob' })).toMatchObject({
    data: 'https://files.example/a.pdf',
  })
})

test('without network, and without an answer in time', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  await expect(request({ url: '/a' })).rejects.toBe('连接异常')
  expect(shown()).toBe(noNetwork)

  vi.stubGlobal(
    'fetch',
    (_url: string, { signal }: RequestInit) =>
      new Promise((_, reject) => {
        signal!.addEventListener('abort', () => reject(signal!.reason))
      }),
  )
  await expect(requestBinary({ url: '/a', timeout: 5 })).rejects.toBe('连接异常')
  const { path } = keepFile(new Blob(['x']), 'x.png')
  const failure = await upload({ url: '/a', filePath: path, timeout: 5 }).catch((reason: unknown) => reason)
  expect(shown()).toBe('系统接口请求超时')
  expect(isReported(failure)).toBe(true)
})

test('an upload sends its file as a form; an expired login is asked about without waiting for the answer', async () => {
  const ask = vi.spyOn(feedback, 'showConfirm').mockReturnValue(new Promise(() => {}))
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

  fetch.mockResolvedValue(Response.json({ code: 401 }))
  await expect(upload({ url: '/a', filePath: path })).rejects.toBe(expired)
  expect(ask).toHaveBeenCalledWith('登录状态已过期，您可以继续留在该页面，或者重新登录?')
})
