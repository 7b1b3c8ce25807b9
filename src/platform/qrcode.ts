import { loadLate } from './navigation'

/** A text as the address of a square QR picture that stays sharp at any size, with a white rim of a twentieth. */
export async function qrPicture(text: string): Promise<string> {
  const { default: qrcode } = await loadLate(() => import('qrcode-generator'))
  qrcode.stringToBytes = (part) => [...new TextEncoder().encode(part)]
  const code = qrcode(0, 'M')
  code.addData(text)
  code.make()
  const cellSize = 10
  const margin = Math.round((code.getModuleCount() * cellSize) / 18)
  return `data:image/svg+xml;base64,${btoa(code.createSvgTag({ cellSize, margin }))}`
}

/** The Barcode Detection API, where the browser has it. */
interface CodeReader {
  detect(picture: ImageBitmapSource): Promise<{ rawValue: string }[]>
}

declare global {
  interface Window {
    BarcodeDetector?: {
      new (options: { formats: string[] }): CodeReader
      getSupportedFormats(): Promise<string[]>
    }
  }
}

async function findCodeReader(): Promise<CodeReader | undefined> {
  const Reader = window.BarcodeDetector
  if ((await Reader?.getSupportedFormats())?.includes('qr_code')) return new Reader!({ formats: ['qr_code'] })
}

let ownReader: ReturnType<typeof findCodeReader> | undefined
let canvas: HTMLCanvasElement | undefined

/** The text of the QR code in a picture, or the empty text. A picture longer than `length` is read at that length. */
export async function readQr(picture: ImageBitmap | HTMLVideoElement, length: number): Promise<string> {
  ownReader ??= findCodeReader()
  try {
    const codes = await (await ownReader)?.detect(picture)
    if (codes) return codes[0]?.rawValue ?? ''
  } catch {
    // A phone may lack the service that its browser's reader asks.
  }
  const [width, height] =
    picture instanceof HTMLVideoElement
      ? [picture.videoWidth, picture.videoHeight]
      : [picture.width, picture.height]
  const scale = Math.min(1, length / Math.max(width, height))
  canvas ??= document.createElement('canvas')
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const { data } = pen.getImageData(0, 0, canvas.width, canvas.height)
  const { default: jsQR } = await loadLate(() => import('jsqr'))
  return jsQR(data, canvas.width, canvas.height)?.data ?? ''
}
