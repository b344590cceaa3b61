/*
 * Drives `useClips` against a mocked recorder, playing the recorder's part by calling the hooks
 * that were handed to `openRecorder`. Fake timers stand in for the delay between the last clip and
 * the automatic finish, and the mocks are cleared before each test so that calls are counted
 * afresh.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { showToast } from '@/core/notices'
import { openRecorder, type RecorderHooks, recorderView } from '@/platform/recorder'
import { useClips } from './useClips'

vi.mock('@/core/notices', () => ({ showToast: vi.fn() }))
vi.mock('@/core/pages', () => ({ useGoOn: () => (step: () => unknown) => step() }))
vi.mock('@/platform/recorder', () => ({
  openRecorder: vi.fn(),
  recorderView: Object.fromEntries(
    ['startRecording', 'stopRecording', 'finishRecording', 'deleteLastPart', 'cancelRecording'].map(
      (name) => [name, vi.fn(async () => {})],
    ),
  ),
}))

const limit = 60_000

function recorder() {
  // The scope gives the composable an owner outside a component.
  const clips = effectScope().run(() => useClips(limit, vi.fn(), vi.fn()))!
  const hooks: RecorderHooks = vi.mocked(openRecorder).mock.lastCall![1]
  function record(clipDuration: number) {
    clips.toggle()
    hooks.onProgress(clipDuration)
    // At the limit `onProgress` has paused already, and another tap would only bring the toast.
    if (!clips.paused.value) clips.toggle()
    hooks.onComplete({ clipDuration })
  }
  return { ...clips, record }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})

it('finishes by itself once the clips have reached the limit, and takes no more', () => {
  const { record, toggle } = recorder()
  record(limit - 1000)
  vi.advanceTimersByTime(200)
  expect(recorderView.finishRecording).not.toHaveBeenCalled()
  // 59000 + 1000 reaches 60000, so this second stop comes from the limit, not from a tap.
  record(1000)
  expect(recorderView.stopRecording).toHaveBeenCalledTimes(2)
  vi.advanceTimersByTime(200)
  expect(recorderView.finishRecording).toHaveBeenCalledOnce()
  toggle()
  expect(showToast).toHaveBeenLastCalledWith('最多录制60秒')
  expect(recorderView.startRecording).toHaveBeenCalledTimes(2)
})

it('finishes only what is long enough, also after the last clip was deleted', async () => {
  const { record, finish, deleteLast } = recorder()
  record(2000)
  record(2900)
  // 2000 + 2900 is 4900, just under the 5000 needed.
  await finish()
  expect(showToast).toHaveBeenLastCalledWith('视频时长需是5秒以上')
  record(3000)
  deleteLast()
  await finish()
  expect(recorderView.finishRecording).not.toHaveBeenCalled()
  // The deletion left 4900; 100 more makes exactly 5000, which is enough.
  record(100)
  await finish()
  expect(recorderView.finishRecording).toHaveBeenCalledOnce()
})

it('has the recorder forget what the page forgets', () => {
  const { record, drop, currentDuration } = recorder()
  record(limit)
  drop()
  // Past the delay, a finish still pending would show.
  vi.advanceTimersByTime(200)
  expect(currentDuration.value).toBe(0)
  expect(recorderView.cancelRecording).toHaveBeenCalledOnce()
  expect(recorderView.finishRecording).not.toHaveBeenCalled()
  expect(showToast).not.toHaveBeenCalled()
})

it('does not pretend to record what the recorder has refused', async () => {
  vi.mocked(recorderView.startRecording).mockRejectedValueOnce('busy')
  const { toggle, paused } = recorder()
  toggle()
  // Lets the rejected start reach its `catch`.
  await vi.advanceTimersByTimeAsync(0)
  expect(paused.value).toBe(true)
  expect(showToast).toHaveBeenLastCalledWith('没有开始拍摄，请重试')
})
