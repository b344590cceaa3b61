import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { api } from '@/core/server'
import { useCountdown, useTimer } from '@/core/use'

const readingSeconds = 4

export async function rulesInForce() {
  const { result } = await api.common.get_note_list({ type: 'aiphone' })
  const rules = result.data.find(({ status }) => status === 'Y')
  return rules && { title: rules.title, date: rules.cretime, text: rules.content }
}

/** The rules of booking, which have to be looked at for a while and ticked. */
export function useVisitRules() {
  const isAgreed = ref(false)
  /** Draws the eye to the tick that is missing. */
  const isMissed = ref(false)
  const { left, start } = useCountdown()
  const missed = useTimer()

  onLoad(() => start(readingSeconds))

  function next() {
    if (left.value) return
    if (isAgreed.value) return openPage('pages/meetingPackage/video_meeting/select_unit')
    showToast('请勾选同意遵守')
    isMissed.value = true
    missed.after(800, () => {
      isMissed.value = false
    })
  }

  return { isAgreed, isMissed, left, next }
}
