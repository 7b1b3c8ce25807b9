/*
 * These tests cover two steps of locating a phone: asking the browser for a position, and shifting
 * it to where Chinese maps draw it. The shift is checked against fixed coordinates. The asking is
 * checked with a scripted geolocation that also records how exact each request wanted to be.
 */
import { expect, test, vi } from 'vitest'
import { currentPosition, toChineseMap } from '@/platform/location'

// In Shanghai the point moves about 0.0021 degrees south and 0.0043 east. Paris lies outside China
// and must come back unchanged.
test.each([
  ['上海', 31.1774276, 121.5272106, 31.17530398364597, 121.531541859215],
  ['深圳', 22.543847, 113.912316, 22.540796131694766, 113.9171764808363],
  ['北京', 39.911954, 116.377817, 39.91334545536069, 116.38404722455657],
  ['Paris', 48.8584, 2.2945, 48.8584, 2.2945],
])('%s stands where Chinese maps show it', (_, latitude, longitude, mapLatitude, mapLongitude) => {
  const shown = toChineseMap({ latitude, longitude })
  // Seven digits allow a difference below 0.00000005 degrees, a few millimetres on the ground.
  expect(shown.latitude).toBeCloseTo(mapLatitude, 7)
  expect(shown.longitude).toBeCloseTo(mapLongitude, 7)
})

const place = { coords: { latitude: 1, longitude: 2 } }
/**
 * The browser's error object carries its own constants, so PERMISSION_DENIED is supplied for code
 * to be compared with. Code 1 is a refusal, 2 no position and 3 a timeout.
 */
const failure = (code: number) => ({ code, PERMISSION_DENIED: 1 })
const found = { latitude: 1, longitude: 2 }
test.each([
  ['an exact position', [place], found],
  ['a coarse one where there is no exact one', [failure(2), place], found],
  ['a coarse one where the exact one takes too long', [failure(3), place], found],
  ['why there is none', [failure(3), failure(2)], '定位失败，请稍后重试'],
  ['a refusal, and does not ask again', [failure(1)], '未获得位置权限，请在系统设置中开启'],
])('the phone tells %s', async (_, answers, told) => {
  const asked: unknown[] = []
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({
    getCurrentPosition(tell: (answer: object) => void, fail: (answer: object) => void, how: PositionOptions) {
      // The number of earlier requests picks the answer, so it must be read before the push.
      const answer = answers[asked.length]!
      asked.push(Boolean(how.enableHighAccuracy))
      if ('coords' in answer) tell(answer)
      else fail(answer)
    },
  } as never)
  // A rejection is turned into its message, so one comparison serves both positions and failures.
  expect(await currentPosition().catch(({ message }: Error) => message)).toEqual(told)
  // Two answers expect [true, false], exact first and then coarse. One answer expects [true],
  // which proves that a success or a refusal ends the asking.
  expect(asked).toEqual([true, false].slice(0, answers.length))
})
