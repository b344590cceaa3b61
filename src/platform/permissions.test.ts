/*
 * Checks what `askPermission` makes of the different ways in which a phone answers, or does not
 * answer, a question for permission. The plug-ins are stubs whose answers a case sets before it
 * asks, and the microphone is played by a stubbed `navigator`. The platform starts as Android in
 * each case, and a case may change it.
 */
import { Camera } from '@capacitor/camera'
import { Geolocation } from '@capacitor/geolocation'
import { LocalNotifications } from '@capacitor/local-notifications'
import { beforeEach, expect, it, vi } from 'vitest'
import { askPermission } from './permissions'

const device = vi.hoisted(() => ({ platform: 'android' }))
vi.mock('./device', () => ({ onPhone: true, device }))
vi.mock('./vendors', () => ({}))
/**
 * A function rather than one object, so that each plug-in gets mocks of its own and an answer for
 * the camera does not reach the others.
 */
const plugin = vi.hoisted(() => () => ({ requestPermissions: vi.fn(), checkPermissions: vi.fn() }))
vi.mock('@capacitor/camera', () => ({ Camera: plugin() }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: plugin() }))
vi.mock('@capacitor/local-notifications', () => ({ LocalNotifications: plugin() }))

beforeEach(() => {
  vi.clearAllMocks()
  device.platform = 'android'
})

it('opens the album on Android, where the question is never answered', async () => {
  // This promise never settles: waiting for it would run the test into its time limit.
  vi.mocked(Camera.requestPermissions).mockReturnValue(new Promise(() => {}))
  expect(await askPermission('photos')).toBe(true)
})

it('opens the album on an iPhone of which people show some photos alone', async () => {
  device.platform = 'ios'
  vi.mocked(Camera.requestPermissions).mockResolvedValue({ camera: 'prompt', photos: 'limited' })
  expect(await askPermission('photos')).toBe(true)
})

it('takes a rough position for an answer', async () => {
  const answer = { location: 'prompt-with-rationale', coarseLocation: 'granted' } as const
  vi.mocked(Geolocation.requestPermissions).mockResolvedValue(answer)
  expect(await askPermission('location')).toBe(true)
})

it('asks once whether notices may be shown', async () => {
  vi.mocked(LocalNotifications.checkPermissions).mockResolvedValue({ display: 'prompt-with-rationale' })
  expect(await askPermission('notices')).toBe(false)
  // An earlier question left "prompt-with-rationale", so the answer is false without asking again.
  expect(LocalNotifications.requestPermissions).not.toHaveBeenCalled()
})

it.each([
  ['allowed', undefined, true],
  ['refused', 'NotAllowedError', false],
  ['in use', 'NotReadableError', true],
])('the microphone is %s, and left free for the camera', async (_, name, isAllowed) => {
  const stop = vi.fn()
  const getUserMedia = async () => {
    if (name) throw new DOMException('', name)
    return { getTracks: () => [{ stop }] }
  }
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  expect(await askPermission('microphone')).toBe(isAllowed)
  // An opened stream has to be stopped once, or the microphone would stay taken; where
  // `getUserMedia` throws, there is no track to stop.
  expect(stop).toHaveBeenCalledTimes(name ? 0 : 1)
})
