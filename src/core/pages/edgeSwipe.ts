import { device } from '@/platform/device'
import { isZoomed } from '@/platform/zoom'
import { pressBack } from './back'
import { trail } from './stack'

const edge = 24
const farEnough = 80

/** On iOS a swipe from the left edge goes back. */
export function followEdgeSwipe(column: HTMLElement) {
  let start: Touch | undefined
  column.addEventListener(
    'touchstart',
    ({ touches }) => {
      const touch = touches.length === 1 ? touches[0] : undefined
      const isAtEdge = touch && touch.clientX - column.getBoundingClientRect().left < edge
      const leadsBack = device.platform === 'ios' && trail.value.length > 1 && !isZoomed.value
      start = isAtEdge && leadsBack ? touch : undefined
    },
    { passive: true },
  )
  column.addEventListener(
    'touchend',
    ({ changedTouches }) => {
      const end = changedTouches[0]
      if (!start || !end) return
      const right = end.clientX - start.clientX
      if (right > farEnough && Math.abs(end.clientY - start.clientY) < right / 2) pressBack()
      start = undefined
    },
    { passive: true },
  )
}
