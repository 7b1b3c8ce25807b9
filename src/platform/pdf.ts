import {
  getDocument,
  GlobalWorkerOptions,
  VerbosityLevel,
  type PDFDocumentProxy,
} from 'pdfjs-dist/legacy/build/pdf.mjs'
import openjpeg from 'pdfjs-dist/wasm/openjpeg_nowasm_fallback.js?url&no-inline'
import PdfWorker from './pdfWorker?worker'

// Fonts and code tables for documents that embed none, as most Chinese ones, and decoders of scanned pages.
const files = import.meta.glob<string>(
  ['/node_modules/pdfjs-dist/{cmaps/*.bcmap,standard_fonts/*.{pfb,ttf},wasm/{jbig2,openjpeg}.wasm}'],
  { query: '?url&no-inline', import: 'default', eager: true },
)
const folders = { cMapUrl: 'cmaps', standardFontDataUrl: 'standard_fonts', wasmUrl: 'wasm' }

class BinaryDataFactory {
  async fetch({ kind, filename }: { kind: keyof typeof folders; filename: string }): Promise<Uint8Array> {
    const url = files[`/node_modules/pdfjs-dist/${folders[kind]}/${filename}`]
    const response = url && (await fetch(url))
    if (!response || !response.ok) throw new Error(`${filename} is missing`)
    return new Uint8Array(await response.arrayBuffer())
  }
}

export interface PdfDocument {
  document: PDFDocumentProxy
  close(): void
}

/** Opens the PDF at a web address or the path of a kept file. */
export async function openPdf(path: string): Promise<PdfDocument> {
  const worker = new PdfWorker()
  GlobalWorkerOptions.workerPort = worker
  // Of this package, 5.6 is the last that is made for Node 20.
  const task = getDocument({
    url: path,
    BinaryDataFactory,
    // A folder, to which the worker adds the name of the decoder for phones that run no newer WebAssembly.
    wasmUrl: `${new URL(openjpeg, location.href).href}#/`,
    useWorkerFetch: false,
    // Otherwise it tells of each font that the phone lacks and it has found another for.
    verbosity: VerbosityLevel.ERRORS,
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
