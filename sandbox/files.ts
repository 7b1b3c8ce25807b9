import { randomUUID } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { extname } from 'node:path'
import type { Hono } from 'hono'
import type { StoredRecord } from './records'
import { ok, refuse, type Env, type StandIn } from './standIn'
import { textPdf } from './textPdf'

interface StoredFile {
  content: Uint8Array<ArrayBuffer>
  type: string
}

const types: Record<string, string> = {
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.pdf': 'application/pdf',
  '.webm': 'video/webm',
  '.html': 'text/html; charset=utf-8',
}

/** Uploaded files, kept while the server runs. */
const stored = new Map<string, StoredFile>()

function store(fileName: string, file: StoredFile): string {
  const name = `${randomUUID().slice(0, 8)}/${fileName.replace(/[^\p{L}\p{N}._-]/gu, '_')}`
  stored.set(name, file)
  return name
}

const keep = async (file: File) =>
  store(file.name, { content: new Uint8Array(await file.arrayBuffer()), type: file.type })

/** An avatar's address is a path below the base address. */
export const keepPicture = async (file: File) => `/profile/${await keep(file)}`

/** The lines of a document: fields of a record behind their labels. */
export const labelled = (record: object, fields: Record<string, string>) =>
  Object.entries(fields).map(([label, field]) => `${label}：${String((record as StoredRecord)[field] ?? '')}`)

/** The address of a document that the server itself draws up. */
export const documentOf = (title: string, lines: string[]) =>
  `/files/${store(`${title}.pdf`, { content: textPdf(title, lines), type: 'application/pdf' })}`

const send = ({ content, type }: StoredFile) =>
  new Response(content, {
    // Whatever was uploaded is only ever looked at: nothing in it runs.
    headers: {
      'Content-Type': type || 'application/octet-stream',
      'Content-Security-Policy': "sandbox; default-src 'none'; style-src 'unsafe-inline'; img-src data:",
    },
  })

/** Uploads answer a public address beside the API, as an object storage would, each call in a field of its own. */
export function uploadCalls({ app }: StandIn) {
  const answers = { '/common/file/oss': 'url', '/common/upload': 'url', '/common/file/upload': 'data' }
  for (const [path, field] of Object.entries(answers)) {
    app.post(path, async (c) => {
      const { file } = await c.req.parseBody()
      if (!(file instanceof File)) return refuse(c, '上传文件为空')
      return ok(c, { [field]: new URL(`/files/${await keep(file)}`, c.req.url).href })
    })
  }
}

/** Files that need no API: what was uploaded, and the pictures of the sample data and of the content team. */
export function publicFiles(server: Hono<Env>) {
  const shipped = (folder: string) => async (name: string) => {
    if (!/^[\w ()-]+\.\w+$/.test(name)) return new Response('not found', { status: 404 })
    try {
      const content = await readFile(new URL(`./assets/${folder}/${name}`, import.meta.url))
      return send({ content: new Uint8Array(content), type: types[extname(name)] ?? '' })
    } catch {
      return new Response('not found', { status: 404 })
    }
  }
  const aboutFolder = shipped('about')
  /** Pictures that are drawn lie there as drawings, whatever kind of picture the content team names. */
  async function about(name: string) {
    const picture = await aboutFolder(name)
    return picture.ok ? picture : aboutFolder(name.replace(/\.\w+$/, '.svg'))
  }
  const documents = shipped('documents')
  const pictures = shipped('pictures')
  server.get('/appDownload/about/:name', (c) => about(c.req.param('name')))
  server.get('/files/documents/:name', (c) => documents(c.req.param('name')))
  server.get('/files/sample/:name', (c) => {
    const name = c.req.param('name')
    // The object storage draws the first picture of a video; here it lies beside the video.
    return pictures(
      c.req.query('x-oss-process') ? name.replace(/\.\w+$/, '.svg') : name.replace(/mp4$/, 'webm'),
    )
  })

  const uploaded = (folder: string, name: string) => {
    const file = stored.get(`${folder}/${name}`)
    return file ? send(file) : new Response('not found', { status: 404 })
  }
  server.get('/files/:folder/:name', (c) => uploaded(c.req.param('folder'), c.req.param('name')))
  server.get('/prod-api/profile/:folder/:name', (c) => uploaded(c.req.param('folder'), c.req.param('name')))
}
