import { storage } from '@/platform/storage'

const colorKey = 'color'

export const keepColor = (color: string) => storage.set(colorKey, color)
export const forgetColor = () => storage.remove(colorKey)

/** The style that carries the role's colour to everything that takes its accent from `--primary-color`. */
export function colorskin(): string {
  const color = storage.get(colorKey)
  return color ? `--primary-color:${color};` : '--primary-color:#f6c75e'
}
