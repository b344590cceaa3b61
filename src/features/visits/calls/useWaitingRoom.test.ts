import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { enterMeeting, isLogin } from '@/platform/meetingPlugin'
import { useWaitingRoom } from './useWaitingRoom'

vi.mock('@/core/pages', async (original) => ({
  ...(await original<object>()),
  onLoad: (hook: (query: object) => void) => hook({ meetingId: '7', meetingPsw: 'p' }),
  onUnload: () => {},
}))
vi.mock('@/platform/meetingPlugin', async (original) => ({
  ...(await original<object>()),
  isLogin: vi.fn(),
  enterMeeting: vi.fn(),
}))
afterEach(() => void vi.useRealTimers())

it('lets people into a visit whose sign-in never ends', async () => {
  vi.useFakeTimers()
  vi.mocked(isLogin).mockReturnValue(new Promise(() => {}))
  const { enter, isEntering } = effectScope().run(useWaitingRoom)!
  void enter()
  await vi.advanceTimersByTimeAsync(6000)
  expect(vi.mocked(enterMeeting).mock.lastCall?.[0]).toMatchObject({ meetingId: '7', meetingPwd: 'p' })
  expect(isEntering.value).toBe(false)
})
