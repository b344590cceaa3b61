/*
 * Checks when `locate` turns to the web view after the plug-in has failed, by the platform and the
 * code of the failure.
 */
import { Geolocation } from '@capacitor/geolocation'
import { expect, it, vi } from 'vitest'
import { locate } from './location'

/**
 * The factories of `vi.mock` run before the file's ordinary constants exist, so what they use must
 * be hoisted too.
 */
const device = vi.hoisted(() => ({ platform: '' }))
vi.mock('./device', () => ({ onPhone: true, device }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: { getCurrentPosition: vi.fn() } }))

it.each([
  ['android', 'has no services of Google', 'OS-PLUG-GLOC-0015', 'found'],
  ['android', 'found nothing in time', 'OS-PLUG-GLOC-0010', 'found'],
  ['android', 'was refused', 'OS-PLUG-GLOC-0003', 'not asked'],
  ['ios', 'found nothing in time', 'OS-PLUG-GLOC-0010', 'not asked'],
])('on %s, when the plug-in %s (%s), the web view is %s', async (platform, _, code, outcome) => {
  device.platform = platform
  vi.mocked(Geolocation.getCurrentPosition).mockRejectedValue({ code })
  const askWebView = vi.fn((take) => take({ coords: { longitude: 113, latitude: 23 } }))
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: askWebView } })
  const place = await locate().catch(() => undefined)
  // "found" expects [23, 1], the web view's latitude after one question; otherwise `locate`
  // rejects, which the catch above turns into undefined, with no question.
  expect([place?.latitude, askWebView.mock.calls.length]).toEqual(
    outcome === 'found' ? [23, 1] : [undefined, 0],
  )
})
