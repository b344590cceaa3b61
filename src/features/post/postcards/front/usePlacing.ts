import { computed, type ShallowRef, shallowRef } from 'vue'
import type { PhotoPlacement } from '@/core/store'
import { drag, type Follow, type Point, pinch } from './placement'

/** Lets fingers in `box` place the photo: it shows as they hold it, and is `placed` once the last one is lifted. */
export function usePlacing(
  box: Readonly<ShallowRef<HTMLElement | null>>,
  placement: () => Partial<PhotoPlacement>,
  placed: (placement: PhotoPlacement) => void,
) {
  const held = shallowRef<PhotoPlacement>()
  const shown = computed(() => held.value ?? (placement() as PhotoPlacement))
  /** Where the fingers are that hold the photo: two at most. */
  const fingers = new Map<number, Point>()
  /** What the photo does with one alone. */
  let follow: Follow

  function pointOf({ clientX, clientY }: PointerEvent) {
    const { left, top, width } = box.value!.getBoundingClientRect()
    const size = shown.value.bgWidth / width
    return { x: (clientX - left) * size, y: (clientY - top) * size }
  }

  function hold(event: PointerEvent, way: typeof drag) {
    if (fingers.size > 1 || event.button) return
    const point = pointOf(event)
    fingers.set(event.pointerId, point)
    follow = way(shown.value, point)
    box.value!.setPointerCapture(event.pointerId)
  }

  function move(event: PointerEvent) {
    const from = fingers.get(event.pointerId)
    if (!from) return
    const point = pointOf(event)
    const other = [...fingers.values()].find((one) => one !== from)
    held.value = (other ? pinch(shown.value, from, other) : follow)(point)
    fingers.set(event.pointerId, point)
  }

  function letGo(event: PointerEvent) {
    if (!fingers.delete(event.pointerId)) return
    const [other] = fingers.values()
    if (other) {
      follow = drag(shown.value, other)
      return
    }
    if (held.value) placed(held.value)
    held.value = undefined
  }

  return { shown, hold, move, letGo }
}
