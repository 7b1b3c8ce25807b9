export interface HttpOptions {
  url: string
  method?: string
  /** Query parameters of a GET, the JSON body of every other method; a FormData goes as it is. */
  data?: unknown
  header?: Record<string, string>
  timeout: number
}

/** The body of a reply, whatever its status; rejects with an Error when none arrives in time. */
export async function http({
  url,
  method = 'get',
  data,
  header,
  timeout,
}: HttpOptions): Promise<ArrayBuffer> {
  const headers = new Headers(header)
  let body: BodyInit | undefined
  if (data instanceof FormData) body = data
  else if (data !== undefined && data !== null) {
    if (method.toLowerCase() === 'get') url = withParameters(url, data)
    else {
      body = JSON.stringify(data)
      headers.set('Content-Type', 'application/json')
    }
  }
  const ended = new AbortController()
  const timer = setTimeout(() => ended.abort(new Error('timeout')), timeout)
  try {
    const reply = await fetch(url, { method: method.toUpperCase(), headers, body, signal: ended.signal })
    return await reply.arrayBuffer()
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
  return query.size ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}
