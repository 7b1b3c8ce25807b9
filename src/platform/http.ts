export interface HttpOptions {
  url: string
  method?: string
  /** Query parameters of a GET, the JSON body of every other method. */
  data?: object | number
  header?: Record<string, string>
  timeout: number
}

/** How long nothing of an upload may move, in milliseconds. */
const patience = 60_000

export interface HttpReply {
  status: number
  bytes: ArrayBuffer
}

export interface HttpUpload {
  url: string
  form: FormData
  header?: Record<string, string>
  /** In bytes; `total` is 0 while it is not known. */
  onProgress: (sent: number, total: number) => void
}

/** The reply to what the head of the page has asked for already, once. */
function takeEarly(url: string): Promise<HttpReply> | undefined {
  const early = window.askedEarly
  if (early?.url !== url) return
  delete window.askedEarly
  return early.reply
}

/**
 * A reply, whatever its status; rejects with an Error when none arrives in time. A call that cannot be put together
 * throws at once.
 */
export function http({ url, method = 'get', data, header, timeout }: HttpOptions): Promise<HttpReply> {
  const headers = new Headers(header)
  let body: BodyInit | undefined
  if (data !== undefined && data !== null) {
    if (method.toLowerCase() === 'get') url = withParameters(url, data as object)
    else {
      body = JSON.stringify(data)
      headers.set('Content-Type', 'application/json')
    }
  }
  const ask = () =>
    inTime(timeout, async (signal) => {
      const reply = await fetch(url, { method: method.toUpperCase(), headers, body, signal })
      return { status: reply.status, bytes: await reply.arrayBuffer() }
    })
  return takeEarly(url)?.catch(ask) ?? ask()
}

/** Sends a form with files, however long that takes; rejects with an Error when nothing moves any more. */
export function httpUpload({ url, form, header = {}, onProgress }: HttpUpload) {
  return new Promise<HttpReply>((resolve, reject) => {
    // `fetch` tells no upload progress.
    const call = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout> | undefined
    const waitOn = () => {
      clearTimeout(timer)
      timer = setTimeout(() => {
        reject(new Error('timeout'))
        call.abort()
      }, patience)
    }
    call.open('POST', url)
    call.responseType = 'arraybuffer'
    for (const [name, value] of Object.entries(header)) call.setRequestHeader(name, value)
    call.upload.onprogress = ({ loaded, total }) => {
      waitOn()
      onProgress(loaded, total)
    }
    call.onprogress = waitOn
    call.onload = () => resolve({ status: call.status, bytes: call.response as ArrayBuffer })
    call.onerror = () => reject(new Error('Network Error'))
    call.onloadend = () => clearTimeout(timer)
    waitOn()
    call.send(form)
  })
}

/** A file of the server or the object storage; rejects unless it is really there. */
export async function download(url: string): Promise<Blob> {
  const { reply, content } = await inTime(60_000, async (signal) => {
    const reply = await fetch(url, { signal })
    return { reply, content: await reply.blob() }
  })
  if (!reply.ok) throw new Error(`${reply.status} ${reply.statusText}`)
  return content
}

async function inTime<Result>(ms: number, work: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
  const ended = new AbortController()
  const timer = setTimeout(() => ended.abort(new Error('timeout')), ms)
  try {
    return await work(ended.signal)
  } catch (failure) {
    throw ended.signal.aborted ? ended.signal.reason : new Error('Network Error', { cause: failure })
  } finally {
    clearTimeout(timer)
  }
}

function withParameters(url: string, data: object): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(data)) {
    if (value !== undefined && value !== null) query.append(name, String(value))
  }
  const text = String(query)
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}
