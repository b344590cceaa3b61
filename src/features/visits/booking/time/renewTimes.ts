import { type Ref, watch } from 'vue'

/**
 * Asks for the times anew when a booking was not made: its own may be taken. While the question before the booking
 * shows that time, it must not turn into another.
 */
export function renewTimes(isConfirming: Readonly<Ref<boolean>>, load: () => unknown) {
  if (isConfirming.value) watch(isConfirming, load, { once: true })
  else void load()
}
