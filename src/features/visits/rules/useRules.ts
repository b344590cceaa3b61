import { ref, shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { api, messageOf, type Notice } from '@/core/server'
import { useCountdown, useTimer } from '@/core/use'

const readingSeconds = 4

/** The rules of booking, which have to be looked at for a while and ticked. */
export function useRules() {
  const rules = shallowRef<Notice>()
  const isLoading = ref(true)
  const isAgreed = ref(false)
  /** Draws the eye to the tick that is missing. */
  const isMissed = ref(false)
  const { left, start } = useCountdown()
  const missed = useTimer()

  onLoad(async () => {
    start(readingSeconds)
    try {
      const { result } = await whileLoading(() => api.common.get_note_list({ type: 'aiphone' }))
      rules.value = result.data.find(({ status }) => status === 'Y')
    } catch (failure) {
      showToast(messageOf(failure, '网络连接失败，请检查网络状态'))
    }
    isLoading.value = false
  })

  function next() {
    if (left.value) return
    if (isAgreed.value) return openPage('pages/meetingPackage/video_meeting/select_unit')
    showToast('请勾选同意遵守')
    isMissed.value = true
    missed.after(800, () => {
      isMissed.value = false
    })
  }

  return { rules, isLoading, isAgreed, isMissed, left, next }
}
