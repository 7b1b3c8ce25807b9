import { getDocument, GlobalWorkerOptions, type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import PdfWorker from './pdfWorker?worker'

// CMaps and standard fonts, for documents that embed no font, as most Chinese ones.
const files = import.meta.glob<string>(
  ['/node_modules/pdfjs-dist/cmaps/*.bcmap', '/node_modules/pdfjs-dist/standard_fonts/*.{pfb,ttf}'],
  { query: '?url&no-inline', import: 'default', eager: true },
)

async function fontData(file: string): Promise<Uint8Array> {
  const url = files[`/node_modules/pdfjs-dist/${file}`]
  const response = url && (await fetch(url))
  if (!response || !response.ok) throw new Error(`${file} is missing`)
  return new Uint8Array(await response.arrayBuffer())
}

class CMapReaderFactory {
  fetch = async ({ name }: { name: string }) => ({
    cMapData: await fontData(`cmaps/${name}.bcmap`),
    isCompressed: true,
  })
}

class StandardFontDataFactory {
  fetch = ({ filename }: { filename: string }) => fontData(`standard_fonts/${filename}`)
}

export interface PdfDocument {
  document: PDFDocumentProxy
  close(): void
}

/** Opens the PDF at a web address or the path of a kept file. */
export async function openPdf(path: string): Promise<PdfDocument> {
  const worker = new PdfWorker()
  GlobalWorkerOptions.workerPort = worker
  const task = getDocument({
    url: path,
    CMapReaderFactory,
    StandardFontDataFactory,
    useWorkerFetch: false,
    isEvalSupported: false,
  })
  const close = () => void task.destroy().finally(() => worker.terminate())
  try {
    return { document: await task.promise, close }
  } catch (failure) {
    close()
    throw failure
  }
}
