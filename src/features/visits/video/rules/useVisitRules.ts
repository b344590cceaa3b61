import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { useCountdown, useTimer } from '@/core/use'
import { findNotice } from '@/ui'
import type { VisitFlow } from '../flows/flow'

const readingSeconds = 4

/** The rules of booking. Strict ones have to be looked at for a while and ticked. */
export function useVisitRules({ rules: { type, isStrict }, pages }: VisitFlow) {
  const load = () => findNotice(type, isStrict)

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
