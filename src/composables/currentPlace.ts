import { getAddressInfo } from '@/api/mallApi'
import { currentPosition, type Position } from '@/platform/location'

/**
 * Where the phone is, with the address there as far as it is known. Nothing where the user or the phone does not tell:
 * whoever asked then lets the step be.
 */
export async function currentPlace(): Promise<(Position & { address: string }) | undefined> {
  const position = await currentPosition().catch(() => undefined)
  if (!position) return
  const { latitude, longitude } = position
  const found = await getAddressInfo(`${longitude},${latitude}`).catch(() => undefined)
  return { latitude, longitude, address: found?.data?.formattedAddress ?? '' }
}
