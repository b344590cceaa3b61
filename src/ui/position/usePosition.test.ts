/*
 * Runs `usePosition` with the location, permission and page modules mocked, and with fake timers,
 * so that a wait of a minute passes at once. One test follows a reading whose address comes late,
 * the other the way to the settings of an iPhone. The dialog is not mocked: the test reads its
 * text and taps its button through `popupAlter`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { device } from '@/platform/device'
import { addressAt, locate } from '@/platform/location'
import { askPermission, isLocationOn, showSettings } from '@/platform/permissions'
import { popupAlter } from '../dialog/dialogs'
import { usePosition } from './usePosition'

// The page counts as in sight throughout, so `switchOn` gets past that check, and `onShow` never
// starts a new reading.
vi.mock('@/core/pages', () => ({ onShow: () => {}, useInSight: () => () => true }))
vi.mock('@/platform/location', () => ({ locate: vi.fn(), addressAt: vi.fn() }))
vi.mock('@/platform/permissions', () => ({
  askPermission: vi.fn(),
  isLocationOn: vi.fn(),
  showSettings: vi.fn(),
}))

const place = { longitude: 113, latitude: 23 }
const position = () => effectScope().run(usePosition)!
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('goes on without an address that takes too long, and adds it when it comes', async () => {
  const address = { province: '广东省', city: '广州市', district: '', street: '', streetNum: '' }
  vi.mocked(locate).mockResolvedValue(place)
  vi.mocked(addressAt).mockReturnValue(new Promise((tell) => setTimeout(tell, 60_000, address)))
  const found = position()
  const reading = found.find()
  // This is just the limit for the look-up: `find` ends with the bare place while the address
  // still needs 50,000 ms.
  await vi.advanceTimersByTimeAsync(10_000)
  await reading
  expect([found.reading.value, found.place.value]).toEqual([undefined, place])
  // Now 60,000 ms have passed. The address is added because `place` still holds the very object it
  // was looked up for.
  await vi.advanceTimersByTimeAsync(50_000)
  expect(found.place.value).toEqual({ ...place, address })
})

it('tells people where an iPhone switches its location on, since no app can open that page', async () => {
  device.platform = 'ios'
  vi.mocked(isLocationOn).mockResolvedValue(false)
  void position().switchOn()
  await vi.advanceTimersByTimeAsync(0)
  expect(popupAlter.state.msg).toContain('隐私与安全性')
  // With location off, the permission is not asked for, and the settings wait for the answer to
  // the dialog.
  expect([askPermission, showSettings].map((asked) => vi.mocked(asked).mock.calls.length)).toEqual([0, 0])
  popupAlter.tap('success')
  await vi.advanceTimersByTimeAsync(300)
  expect(showSettings).toHaveBeenCalledOnce()
  // `device` is shared by the whole module, so the platform is set back for tests that follow.
  device.platform = 'android'
})
