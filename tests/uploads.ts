/**
 * An XMLHttpRequest on top of `fetch`, so that whatever mocks `fetch` in a test answers uploads too. The real one of
 * the test page would ask the network.
 */
class Upload {
  upload: { onprogress?: (progress: { loaded: number; total: number }) => void } = {}
  status = 0
  response?: ArrayBuffer
  onload?: () => void
  onerror?: () => void
  onloadend?: () => void
  private url = ''
  private headers = new Headers()
  private ended = new AbortController()

  open(_method: string, url: string) {
    this.url = url
  }
  setRequestHeader(name: string, value: string) {
    this.headers.set(name, value)
  }
  abort() {
    this.ended.abort()
  }
  async send(body: FormData) {
    try {
      const { headers, ended } = this
      const reply = await fetch(this.url, { method: 'POST', headers, body, signal: ended.signal })
      this.status = reply.status
      this.response = await reply.arrayBuffer()
      this.onload?.()
    } catch {
      this.onerror?.()
    }
    this.onloadend?.()
  }
}

window.XMLHttpRequest = Upload as unknown as typeof XMLHttpRequest
