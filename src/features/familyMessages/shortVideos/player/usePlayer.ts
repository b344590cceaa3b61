import { ref, useTemplateRef } from 'vue'
import { onHide } from '@/core/pages'
import { useTimer } from '@/core/use'
import { videoClock } from '../videoClock'

/** The controls of a page around its element `video`. */
export function usePlayer() {
  const video = useTemplateRef<HTMLVideoElement>('video')
  const state = ref<'loading' | 'playing' | 'paused' | 'broken'>('loading')
  const currentTime = ref(0)
  const allDuration = ref(0)
  const endTime = ref('')
  /** While people look for a place, what is shown does not follow the video. */
  const isChanging = ref(false)
  const seeking = useTimer()

  function noteTime() {
    if (!video.value || isChanging.value) return
    currentTime.value = video.value.currentTime
    allDuration.value = video.value.duration || 0
    endTime.value = videoClock(allDuration.value - currentTime.value)
  }

  function seek() {
    isChanging.value = true
    seeking.after(200, () => {
      if (video.value) video.value.currentTime = currentTime.value
      isChanging.value = false
    })
  }

  function retry() {
    state.value = 'loading'
    video.value?.load()
  }

  function toggle() {
    if (!video.value?.paused) return video.value?.pause()
    // The page shows it when that fails.
    video.value.play().catch(() => {})
  }

  onHide(() => video.value?.pause())

  return { state, currentTime, allDuration, endTime, isChanging, noteTime, seek, toggle, retry }
}
