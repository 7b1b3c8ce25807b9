import { showConfirm, type ModalOptions } from './feedback'
import { nativeShell } from './native'

/**
 * Explains what a permission is for, unless it has been granted, and answers whether to go on. The browser asks its
 * own question when the camera or the position is used. Where it does not tell what has been granted, that is enough.
 */
export async function explainPermission(
  name: 'camera' | 'geolocation',
  explanation: ModalOptions,
): Promise<boolean> {
  const status = await navigator.permissions?.query({ name }).catch(() => undefined)
  if (!status || status.state === 'granted') return true
  return (await showConfirm(explanation)).confirm
}

/** Where the user grants what was refused before; a browser keeps these settings to itself. */
export const openAppSettings = () => nativeShell().openAppSettings?.()
