import { loadLate } from './navigation'
import { showOverlay } from './overlay'

/** Reads a QR code with the camera or from a picture of the album; the empty text when the user gives up. */
export async function scanCode(): Promise<string> {
  const { default: view } = await loadLate(() => import('./ScannerView.vue'))
  return (await showOverlay<string>(view)) ?? ''
}
