// A mouse can then wipe and pull as a finger does.
import '@vant/touch-emulator'

const still = 10
let pressedAt = 0

addEventListener(
  'mousedown',
  ({ clientX }) => {
    pressedAt = clientX
  },
  true,
)
/** A finger that has wiped does not tap as well. A click by key, whose `detail` is 0, has no place. */
addEventListener(
  'click',
  (event) => event.detail > 0 && Math.abs(event.clientX - pressedAt) > still && event.stopPropagation(),
  true,
)
