import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { api } from '@/core/server'
import { useCountdown, useTimer } from '@/core/use'
import type { VisitFlow } from '../flows/flow'

const readingSeconds = 4

/** The rules of booking. Strict ones have to be looked at for a while and ticked. */
export function useVisitRules({ rules: { type, isStrict }, pages }: VisitFlow) {
  async function load() {
    const { result } = await api.common.get_note_list({ type })
    const rules = result.data.find(({ status }) => status === 'Y' || !isStrict)
    return rules && { title: rules.title, date: rules.cretime, text: rules.content }
  }

  const isAgreed = ref(!isStrict)
  /** Draws the eye to the tick that is missing. */
  const isMissed = ref(false)
  const { left, start } = useCountdown()
  const missed = useTimer()

  if (isStrict) onLoad(() => start(readingSeconds))

  function next() {
    if (left.value) return
    if (isAgreed.value) return openPage(pages.unit)
    showToast('请勾选同意遵守')
    isMissed.value = true
    missed.after(800, () => {
      isMissed.value = false
    })
  }

  return { load, isAgreed, isMissed, left, next }
}
