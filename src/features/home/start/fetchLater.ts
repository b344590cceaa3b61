import { type Component, shallowRef } from 'vue'
import { firstDrawing } from '@/platform/firstDrawing'

/** A part of home that its first drawing does without. */
export function fetchLater(what: string, fetch: () => Promise<Component>) {
  const part = shallowRef<Component>()
  firstDrawing()
    .then(fetch)
    .then((arrived) => {
      part.value = arrived
    })
    .catch(() => console.warn(`${what} did not arrive`))
  return part
}
