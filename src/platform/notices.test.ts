/*
 * Checks that `postNotice` shows a visit's notice only where permission is already granted, and
 * that `pendingNotices` counts by the exact text.
 */
import { LocalNotifications } from '@capacitor/local-notifications'
import { expect, it, vi } from 'vitest'
import { pendingNotices, postNotice } from './notices'

vi.mock('./device', () => ({ onPhone: true }))
// `createChannel` has to return a promise, since `postNotice` calls `catch` on it: undefined would
// throw there, and no notice would be scheduled.
vi.mock('@capacitor/local-notifications', () => ({
  LocalNotifications: {
    checkPermissions: vi.fn(),
    schedule: vi.fn(),
    createChannel: vi.fn(async () => {}),
    getDeliveredNotifications: vi.fn(),
  },
}))

/**
 * The plug-in's `schedule` puts the question itself to whoever has not answered it, and opens Android's settings for a
 * notice that may be exact.
 */
it.each([
  ['granted', [[false, 'calls']]],
  ['prompt', []],
  ['prompt-with-rationale', []],
  ['denied', []],
] as const)('a visit that rings puts nothing between: %s', async (display, shown) => {
  // The mock outlives a row: the one call of "granted" would otherwise be found again by "prompt",
  // which expects none.
  vi.mocked(LocalNotifications.schedule).mockClear()
  vi.mocked(LocalNotifications.checkPermissions).mockResolvedValue({ display })
  await postNotice('点击开始远程视频探视', '', true)
  const notices = vi.mocked(LocalNotifications.schedule).mock.calls.flatMap(([wish]) => wish.notifications)
  expect(notices.map(({ isExactNotification, channelId }) => [isExactNotification, channelId])).toEqual(shown)
})

it('a push that nobody has opened yet is no call', async () => {
  // Two notices are delivered, but only the first has one of the texts asked for, hence 1.
  const delivered = ['点击开始远程视频探视', '您有一封新的回信'].map((body, id) => ({ id, title: '', body }))
  vi.mocked(LocalNotifications.getDeliveredNotifications).mockResolvedValue({ notifications: delivered })
  expect(await pendingNotices(['点击开始远程视频探视', '您有一条未接来电'])).toBe(1)
})
