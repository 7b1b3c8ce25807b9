import { getAddressInfo } from '@/api/mallApi'
import { toast } from '@/platform/feedback'
import { currentPosition, type Position } from '@/platform/location'

/**
 * Where the phone is, with the address there as far as it is known. Nothing where the user or the phone does not tell:
 * the user has heard why, and whoever asked lets the step be.
 */
export async function currentPlace(): Promise<(Position & { address: string }) | undefined> {
  const position = await currentPosition().catch((failure: Error) => toast(failure.message))
  if (!position) return
  const { latitude, longitude } = position
  const found = await getAddressInfo(`${longitude},${latitude}`).catch(() => undefined)
  return { latitude, longitude, address: found?.data?.formattedAddress ?? '' }
}
