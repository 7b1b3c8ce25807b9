import { showProgress } from '@/platform/feedback'
import { httpUpload, type HttpReply, type HttpUpload } from '@/platform/http'

/** The uploads that run side by side, and those of them that have ended. */
const parts = new Set<{ sent: number; total: number }>()
let running = 0

function tell() {
  const sum = (key: 'sent' | 'total') => [...parts].reduce((all, part) => all + part[key], 0)
  if (sum('total')) showProgress(Math.floor((100 * sum('sent')) / sum('total')))
}

/** Sends a form with a file; the open busy text shows how far the running uploads have come. */
export async function sendFile(options: Omit<HttpUpload, 'onProgress'>): Promise<HttpReply> {
  const part = { sent: 0, total: 0 }
  parts.add(part)
  running++
  try {
    return await httpUpload({
      ...options,
      onProgress(sent, total) {
        Object.assign(part, { sent, total })
        tell()
      },
    })
  } finally {
    if (!--running) parts.clear()
  }
}
