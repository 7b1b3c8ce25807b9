import { nativeShell } from './native'

export interface Position {
  latitude: number
  longitude: number
}

const locate = (options: PositionOptions) =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 15_000, ...options }),
  )
const isDenied = ({ code, PERMISSION_DENIED }: GeolocationPositionError) => code === PERMISSION_DENIED

/**
 * Where the phone is, in the coordinates of Chinese maps (GCJ-02). Where no exact position can be had, as inside a
 * building, a coarse one counts. Rejects with the text to show.
 */
export async function currentPosition(): Promise<Position> {
  try {
    const { coords } = await locate({ enableHighAccuracy: true, maximumAge: 10_000 }).catch((failure) => {
      if (isDenied(failure)) throw failure
      return locate({ maximumAge: 60_000 })
    })
    return toChineseMap(coords)
  } catch (failure) {
    const message = isDenied(failure as GeolocationPositionError)
      ? '未获得位置权限，请在系统设置中开启'
      : '定位失败，请稍后重试'
    throw new Error(message, { cause: failure })
  }
}

/** Whether there is a map to choose a place on. */
export const hasMap = () => Boolean(nativeShell().choosePlace)

/** A place that the user chooses on the phone's map; where there is none, the place where the phone is. */
export const choosePlace = async (): Promise<Position | undefined> =>
  (nativeShell().choosePlace ?? currentPosition)()

const { PI, abs, cos, sin, sqrt } = Math
const earthRadius = 6378245
const eccentricity2 = 0.006693421622965943

/** Chinese maps are shifted against the coordinates of the satellites (WGS-84), by up to some hundred metres. */
export function toChineseMap({ latitude, longitude }: Position): Position {
  const inChina = longitude >= 72.004 && longitude <= 137.8347 && latitude >= 0.8293 && latitude <= 55.8271
  if (!inChina) return { latitude, longitude }
  const x = longitude - 105
  const y = latitude - 35
  const ripple = 20 * sin(6 * PI * x) + 20 * sin(2 * PI * x)
  const wave = (at: number, slow: number, slower: number) =>
    20 * sin(PI * at) + 40 * sin((PI * at) / 3) + slow * sin((PI * at) / 12) + slower * sin((PI * at) / 30)
  const north =
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.1 * x * y +
    0.2 * sqrt(abs(x)) +
    ((ripple + wave(y, 160, 320)) * 2) / 3
  const east =
    300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x)) + ((ripple + wave(x, 150, 300)) * 2) / 3
  const latitudeAngle = (latitude * PI) / 180
  const bulge = 1 - eccentricity2 * sin(latitudeAngle) ** 2
  const metresPerDegree = (PI / 180) * (earthRadius / sqrt(bulge))
  return {
    latitude: latitude + north / ((metresPerDegree * (1 - eccentricity2)) / bulge),
    longitude: longitude + east / (metresPerDegree * cos(latitudeAngle)),
  }
}
