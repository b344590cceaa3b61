export type Direction = 'left' | 'right' | 'up' | 'down'

const farEnough = 50

/** Handlers for an element that is swiped. The page beneath scrolls only along the directions that are not `taken`. */
export function useSwipe(taken: (direction: Direction) => boolean, swiped: (direction: Direction) => void) {
  let start: Touch | undefined

  function wayOf({ changedTouches: [touch] }: TouchEvent) {
    const [right, down] = [touch!.clientX - start!.clientX, touch!.clientY - start!.clientY]
    const isAside = Math.abs(right) > Math.abs(down)
    const direction: Direction = isAside ? (right < 0 ? 'left' : 'right') : down < 0 ? 'up' : 'down'
    return { direction, length: Math.max(Math.abs(right), Math.abs(down)) }
  }

  return {
    onTouchstart({ touches }: TouchEvent) {
      start = touches.length === 1 ? touches[0] : undefined
    },
    onTouchmove(event: TouchEvent) {
      if (!start || !taken(wayOf(event).direction)) return
      // Neither the page nor its pull-down refresh follows.
      event.stopPropagation()
      if (event.cancelable) event.preventDefault()
    },
    onTouchend(event: TouchEvent) {
      if (!start) return
      const { direction, length } = wayOf(event)
      if (length > farEnough && taken(direction)) swiped(direction)
      start = undefined
    },
  }
}
