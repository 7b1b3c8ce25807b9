import { beforeEach, expect, test, vi } from 'vitest'
import { config } from '@/settings'
import { setToken } from '@/utils/auth'

export interface Case {
  name: string
  call: () => Promise<unknown>
  /** What the server answers: a text as it is, everything else as JSON. */
  reply: unknown
  /** "GET /path?query body", with "without token" at its end where the token stays at home. */
  request: string
  result: unknown
}

/** Answers every request with the reply and keeps what was sent. */
export function serverAnswers(reply: unknown) {
  const sent: string[] = []
  vi.stubGlobal('fetch', async (url: string, { method, body, headers }: RequestInit) => {
    const anonymous = !new Headers(headers).has('Authorization') && 'without token'
    sent.push([method, url.replace(config.baseUrl, ''), body, anonymous].filter(Boolean).join(' '))
    return typeof reply === 'string' ? new Response(reply) : Response.json(reply)
  })
  return sent
}

export function testCalls(cases: Case[]) {
  beforeEach(() => setToken('t'))
  test.each(cases)('$name', async ({ call, reply, request, result }) => {
    const sent = serverAnswers(reply)
    expect(await call()).toEqual(result)
    expect(sent).toEqual([request])
  })
}
