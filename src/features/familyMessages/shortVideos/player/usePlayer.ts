import { ref, useTemplateRef } from 'vue'
import { onHide } from '@/core/pages'
import { useTimer } from '@/core/use'

/** The controls of a page around its element `video`. */
export function usePlayer() {
  const video = useTemplateRef<HTMLVideoElement>('video')
  const state = ref<'loading' | 'playing' | 'paused' | 'broken'>('loading')
  const currentTime = ref(0)
  const allDuration = ref(0)
  /** While people look for a place, the video leaves the slider alone. */
  const isChanging = ref(false)
  const seeking = useTimer()

  function noteTime() {
    if (!video.value || isChanging.value) return
    currentTime.value = video.value.currentTime
    allDuration.value = video.value.duration || 0
  }

  const seek = () =>
    seeking.after(200, () => {
      if (video.value) video.value.currentTime = currentTime.value
      isChanging.value = false
    })

  function toggle() {
    if (!video.value?.paused) return video.value?.pause()
    // Refused or broken: the page shows it.
    video.value.play().catch(() => {})
  }

  onHide(() => video.value?.pause())

  return { state, currentTime, allDuration, isChanging, noteTime, seek, toggle }
}
