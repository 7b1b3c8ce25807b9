import { getAddressInfo } from '@/api/mallApi'
import { toast } from '@/platform/feedback'
import { currentPosition, type Position } from '@/platform/location'

/** Where the phone is. Nothing where the user or the phone does not tell: the user has heard why. */
export const findPosition = () => currentPosition().catch((failure: Error) => toast(failure.message))

/** The same with the address there, as far as it is known. */
export async function currentPlace(): Promise<(Position & { address: string }) | undefined> {
  const position = await findPosition()
  if (!position) return
  const { latitude, longitude } = position
  const found = await getAddressInfo(`${longitude},${latitude}`).catch(() => undefined)
  return { latitude, longitude, address: found?.data?.formattedAddress ?? '' }
}
