/*
 * Turns taps and recorder events into a list of clips with a running total. `toggle` starts or
 * stops a clip, `onProgress` reports its length so far, and `onComplete` adds it to the list.
 * Reaching the limit pauses and later finishes by itself; otherwise the page calls `finish`.
 * Either way the joined path arrives through `onFinish`.
 */
import { computed, ref } from 'vue'
import { showToast } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { useTimer } from '@/core/use'
import { type Clip, openRecorder, type RecorderHooks, recorderView } from '@/platform/recorder'
import { minTime, tooShort } from './videoLimits'

/**
 * A video that is recorded in clips, up to `maxTime` milliseconds in all. `onFinish` gets the joined recording,
 * `onBroken` hears that there will be none.
 */
export function useClips(
  maxTime: number,
  onFinish: (path: string) => void,
  onBroken: (failure: unknown) => void,
) {
  const paused = ref(true)
  const clips = ref<Clip[]>([])
  const newClipsDuration = ref(0)
  const isMaxDuration = ref(false)
  const lastDuration = computed(() => clips.value.reduce((sum, { clipDuration }) => sum + clipDuration, 0))
  const currentDuration = computed(() => lastDuration.value + newClipsDuration.value)
  const finishing = useTimer()
  const goOn = useGoOn()

  const hooks: RecorderHooks = {
    onProgress(duration) {
      newClipsDuration.value = duration
      if (currentDuration.value >= maxTime) endAtLimit()
    },
    onComplete(clip) {
      clips.value.push(clip)
      // The clip is in the sum now and would otherwise count twice.
      newClipsDuration.value = 0
      // The timer leaves a moment in which `deleteLast` or `drop` can still call the finish off.
      if (isMaxDuration.value) finishing.after(200, () => goOn(finish))
    },
    onMaxDuration: endAtLimit,
    onFinish,
  }
  const opened = openRecorder(maxTime, hooks, onBroken)

  function endAtLimit() {
    // Progress and `onMaxDuration` may both come here; only the first stops the recorder.
    if (!paused.value) pause()
    isMaxDuration.value = true
  }

  function pause() {
    paused.value = true
    void recorderView.stopRecording()
  }

  /** For whatever comes in between. */
  function rest() {
    if (!paused.value) pause()
  }

  function toggle() {
    if (!paused.value) return pause()
    if (isMaxDuration.value) return showToast(`最多录制${maxTime / 1000}秒`)
    if (lastDuration.value >= maxTime) return
    // Set before the recorder answers, so a second tap pauses instead of starting twice.
    paused.value = false
    recorderView.startRecording().catch(() => {
      paused.value = true
      showToast('没有开始拍摄，请重试')
    })
  }

  async function finish() {
    if (!paused.value) return showToast('请先暂停视频')
    // Counts completed clips only, and exactly `minTime` passes.
    if (lastDuration.value < minTime) return showToast(tooShort)
    await recorderView.finishRecording().catch(() => showToast('视频处理失败，请重试'))
  }

  function leaveLimit() {
    finishing.stop()
    isMaxDuration.value = false
  }

  function deleteLast() {
    // Without this, a finish already due would join the shortened video, and `toggle` would keep
    // refusing.
    leaveLimit()
    clips.value.pop()
    void recorderView.deleteLastPart()
  }

  /** The recorder forgets them as well, or the next video would contain them. */
  function drop() {
    leaveLimit()
    clips.value = []
    newClipsDuration.value = 0
    void recorderView.cancelRecording()
  }

  return {
    opened,
    paused,
    clips,
    newClipsDuration,
    currentDuration,
    rest,
    toggle,
    finish,
    deleteLast,
    drop,
  }
}
