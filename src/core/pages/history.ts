import { watch } from 'vue'
import { pressBack } from './back'
import { openPath, topRoute, trail } from './stack'

/**
 * In a browser every opened page gives the back button one numbered entry, and each step back over such an entry is one
 * press of the back key, whatever page is then on top. A press that closed a sheet or was refused has used up its
 * entry; the next tap gives it back. Nothing is added without a tap and no more than one entry for each, since Chromium
 * skips entries that no tap stands behind.
 */
const positionOf = (entry: unknown) => (entry as { position?: number } | null)?.position
const address = () => `#/${topRoute() ?? ''}`

export function followHistory() {
  let position = positionOf(history.state) ?? 0
  let pushedInTap = false

  const push = () => {
    pushedInTap = true
    history.pushState({ position: ++position }, '', address())
  }
  const startTap = () => {
    pushedInTap = false
  }
  const missing = () => position < trail.value.length

  history.replaceState({ position }, '', address())
  watch(
    trail,
    (now, before) => {
      if (now.length > before.length && missing()) push()
      else history.replaceState({ position }, '', address())
    },
    { flush: 'sync' },
  )

  addEventListener('click', startTap, true)
  addEventListener('click', () => {
    if (!pushedInTap && missing()) push()
  })
  addEventListener('popstate', (event) => {
    const to = positionOf(event.state)
    if (to === undefined) return typedAddress()
    const isBack = to < position
    position = to
    if (isBack) pressBack()
    history.replaceState({ position }, '', address())
  })

  function typedAddress() {
    const typed = location.hash.slice(1)
    history.replaceState({ position: ++position }, '', address())
    openPath(typed)
  }
}
