/*
 * Turns touches into new crops. A grab measures where the fingers are and stores a function that
 * later drags call with the fingers' present places. The result replaces `crop.value` as a whole,
 * which a shallow ref needs to notice a change.
 */
import { shallowRef } from 'vue'
import type { Place, Size } from './cutOut'
import { type FixedCrop, layOut, moveBox, movePicture, pinch } from './fixedBox'

/** What the crop becomes as the fingers move. */
type Follow = (fingers: TouchList) => FixedCrop

const minus = (one: Place, other: Place) => ({ x: one.x - other.x, y: one.y - other.y })
const placeOf = ([finger]: TouchList) => ({ x: finger?.clientX ?? 0, y: finger?.clientY ?? 0 })
/** Between two fingers; 0 for one. */
const spanOf = ([one, other]: TouchList) =>
  one && other ? Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) : 0

/** One finger moves the picture or the box, two zoom the picture. */
export function useFixedBox(screen: Size) {
  const crop = shallowRef(layOut({ width: 0, height: 0 }, screen))
  let followPicture: Follow | undefined
  let followBox: Follow | undefined

  function grabPicture({ targetTouches: fingers }: TouchEvent) {
    const { picture, zoom } = crop.value
    // The finger's distance from the picture's corner, taken off again at each move, so that the
    // picture does not jump to the finger.
    const grip = minus(placeOf(fingers), picture)
    const span = spanOf(fingers)
    // Zoom and span are those of the grab, so each move is reckoned from there and nothing adds
    // up. One finger has a span of 0 and moves the picture.
    followPicture = span
      ? (now) => pinch(crop.value, zoom, spanOf(now) - span)
      : (now) => movePicture(crop.value, minus(placeOf(now), grip))
  }
  function dragPicture({ targetTouches }: TouchEvent) {
    if (followPicture) crop.value = followPicture(targetTouches)
  }
  function dropPicture() {
    followPicture = undefined
  }

  function grabBox({ targetTouches: fingers }: TouchEvent) {
    const grip = minus(placeOf(fingers), crop.value.box)
    followBox = (now) => moveBox(crop.value, minus(placeOf(now), grip))
  }
  /** Rests while the picture is held. */
  function dragBox({ targetTouches }: TouchEvent) {
    if (followBox && !followPicture) crop.value = followBox(targetTouches)
  }

  return { crop, grabPicture, dragPicture, dropPicture, grabBox, dragBox }
}
