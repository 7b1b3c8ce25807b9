import { config } from '@/settings'
import { noNetwork, toast } from '@/platform/feedback'
import { fileContent } from '@/platform/files'
import { http, type HttpReply } from '@/platform/http'
import { getToken, tokenHeader } from './auth'
import { errorCode } from './errorCode'
import { askIfExpired, expired } from './expiredLogin'
import { listener } from './heard'
import { parseJson } from './json'
import { report } from './reported'
import { sendFile } from './sendFile'
import { tansParams } from './tansParams'

/** What the server answers. The payload stands in `data`, or in `rows` and `total` for a page of a list. */
export interface Reply<Data = unknown> {
  code?: number
  msg?: string
  data: Data
}

export interface Paged<Row> {
  code?: number
  msg?: string
  rows: Row[]
  total: number
}

export interface RequestOptions {
  /** Path below the base address; it may already end in a query string. */
  url: string
  method?: 'get' | 'post' | 'put' | 'delete'
  /** Query parameters of a GET, the JSON body of the other methods. */
  data?: object | number
  /** Query parameters, whatever the method. */
  params?: object
  /** `isToken: false` sends the call without the login token. */
  headers?: { isToken?: boolean }
  header?: Record<string, string>
  /** For the whole request, in milliseconds. */
  timeout?: number
  /** Answers the bytes of a document instead of a record; a refusal still fails. */
  responseType?: 'blob' | 'arraybuffer'
  /** A GET that changes something, as some older calls do. */
  changes?: true
  /** The call writes back whole what was read and changed: see `ownChanges`. */
  replaces?: true
  /** The call adds a record: what the user has given for it, but for what differs with every try. */
  adds?: object
  /** Nobody has asked for this call and waits for it: an expired login disturbs nobody. */
  background?: true
}

export interface UploadOptions extends Pick<RequestOptions, 'url' | 'params' | 'headers' | 'header'> {
  filePath: string
  /** The form field that carries the file. */
  name?: string
  formData?: Record<string, string>
}

/** What a request fails with when no answer has come. */
export const unreachable = '连接异常'

/** Something has answered in place of the server. */
class Unanswered extends Error {}

/** Whether the server may have done what it was asked for, although the request has failed. */
export const isUnanswered = (failure: unknown) => failure === unreachable || failure instanceof Unanswered

function address({ url, params }: Pick<RequestOptions, 'url' | 'params'>): string {
  if (params) url = `${url}${url.includes('?') ? '&' : '?'}${tansParams(params)}`.slice(0, -1)
  return config.baseUrl + url
}

const withToken = ({
  headers,
  header,
}: Pick<RequestOptions, 'headers' | 'header'>): Record<string, string> => ({
  ...header,
  ...(headers?.isToken === false ? {} : tokenHeader()),
})

/** The reply where it is a success; a refusal is shown and fails with its code. An expired login is silent: see `askIfExpired`. */
function unwrap(body: unknown, hasLogin = true, isHeard = () => true): unknown {
  const { code, msg } = (body ?? {}) as Partial<Reply>
  const outcome = Number(code || 200)
  if (outcome === 200) return body
  if (outcome === 401 && hasLogin) throw expired
  if (isHeard()) toast(errorCode[outcome] ?? (msg || errorCode.default))
  throw outcome === 500 ? '500' : outcome
}

/** Counts the requests that may change something. */
export const changes = { sent: 0, answered: 0 }

const replacing = new Set<Promise<unknown>>()
/**
 * Before something is read that is then changed and written back whole: waits for the answers to what this client has
 * written so itself, and tells whether there was any.
 */
export async function ownChanges(): Promise<boolean> {
  const open = [...replacing]
  await Promise.allSettled(open)
  return open.length > 0
}

/** What was to be added and got no answer: the day, the login, the address and what the user has given. */
const inDoubt = new Set<string>()
let maySendAgain = async () => false
/** What asks the user before the same is added once more. */
export const askBeforeAgain = (ask: typeof maySendAgain) => void (maySendAgain = ask)

let isAskedAbout = false
/** For who has asked already whether what `send` adds at once may go out again. */
export function askedAbout<Answer>(send: () => Answer): Answer {
  isAskedAbout = true
  try {
    return send()
  } finally {
    isAskedAbout = false
  }
}

/** Adds a record. Where the same may have arrived already, it goes out again only if the user wants it. */
async function add<Answer>({ url, adds }: RequestOptions, send: () => Promise<Answer>): Promise<Answer> {
  const record = JSON.stringify([new Date().toDateString(), getToken(), url, adds])
  if (inDoubt.has(record) && !(await maySendAgain())) throw 'cancel'
  try {
    const answer = await send()
    inDoubt.delete(record)
    return answer
  } catch (failure) {
    if (isUnanswered(failure)) inDoubt.add(record)
    throw failure
  }
}

/** The answer, or nothing where the server refuses it. Without an answer from the server it fails all the same. */
export const unlessRefused = <Answer>(answer: Promise<Answer>): Promise<Answer | undefined> =>
  answer.catch((failure) => {
    if (failure !== '500' && typeof failure !== 'number') throw failure
    return undefined
  })

const parse = (bytes: ArrayBuffer): unknown => parseJson(new TextDecoder().decode(bytes), undefined)

/** The server answers records and lists. An HTML page in their place, or nothing at all, comes from a proxy. */
function replyIn(bytes: ArrayBuffer): object {
  const body = parse(bytes)
  if (typeof body === 'object' && body) return body
  throw report(errorCode.default, new Unanswered('The answer is no JSON record'))
}

/** An HTML page in place of a document comes from a proxy, too. */
function withoutPage(bytes: ArrayBuffer): ArrayBuffer {
  const start = new TextDecoder().decode(bytes.slice(0, 100))
  if (/^\s*<!doctype html/i.test(start)) throw report(errorCode.default, new Error('The answer is a page'))
  return bytes
}

/** The envelope that a server sends in place of a document it refuses; documents never start with a brace. */
function refusal(bytes: ArrayBuffer): unknown {
  const body = new Uint8Array(bytes, 0, Math.min(1, bytes.byteLength))[0] === 0x7b ? parse(bytes) : undefined
  return typeof body === 'object' && body && 'code' in body ? body : undefined
}

/** What a gateway answers in place of the server is no answer: the server's own always say how it went. */
function answerOf({ status, bytes }: HttpReply): ArrayBuffer {
  if (status < 400 || refusal(bytes)) return bytes
  throw report(`系统接口${status}异常`, new Unanswered(`Request failed with status code ${status}`))
}

async function send(options: RequestOptions, timeout: number): Promise<ArrayBuffer> {
  // Not within the attempt: a mistake in the call itself has nothing to do with the network.
  const replying = http({
    url: address(options),
    method: options.method,
    data: options.data,
    header: withToken(options),
    timeout: options.timeout ?? timeout,
  })
  let reply: HttpReply
  try {
    reply = await replying
  } catch {
    toast(noNetwork)
    throw unreachable
  }
  return answerOf(reply)
}

/** The road to the server: answers the whole reply. A failure has been shown to the user when it rejects. */
export function request<Answer = Reply>(options: RequestOptions): Promise<Answer> {
  const hasLogin = options.headers?.isToken !== false
  const isHeard = listener()
  const call = async () => {
    const bytes = await send(options, 1_000_000)
    const answer = options.responseType ? refusal(withoutPage(bytes)) : replyIn(bytes)
    return (unwrap(answer, hasLogin, isHeard) ?? bytes) as Answer
  }
  const ask = () => (options.background || !hasLogin ? call() : askIfExpired(call))
  const answer = options.adds && !isAskedAbout ? add(options, ask) : ask()
  if ((options.method ?? 'get') === 'get' && !options.changes) return answer
  changes.sent++
  const change: Promise<Answer> = answer.finally(() => {
    changes.answered++
    replacing.delete(change)
  })
  if (options.replaces) replacing.add(change)
  return change
}

/** The bytes of a document, unless they are the server's refusal: that is shown and fails. */
export function documentOf(bytes: ArrayBuffer): ArrayBuffer {
  unwrap(refusal(withoutPage(bytes)))
  return bytes
}

export const requestBinary = (options: RequestOptions): Promise<ArrayBuffer> =>
  askIfExpired(async () => documentOf(await send(options, 10_000)))

async function sendForm(options: UploadOptions): Promise<HttpReply> {
  const form = new FormData()
  for (const [name, value] of Object.entries(options.formData ?? {})) form.append(name, value)
  try {
    form.append(options.name || 'file', fileContent(options.filePath))
    return await sendFile({ url: address(options), form, header: withToken(options) })
  } catch (failure) {
    const { message } = failure as Error
    const shown = { 'Network Error': '后端接口连接异常', timeout: '系统接口请求超时' }[message]
    throw report(shown ?? (message || errorCode.default), failure)
  }
}

/** Sends one picked file as a form. */
export const upload = <Answer = Reply>(options: UploadOptions): Promise<Answer> =>
  askIfExpired(async () => unwrap(replyIn(answerOf(await sendForm(options)))) as Answer)
