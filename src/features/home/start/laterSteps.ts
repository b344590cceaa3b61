import { type Component, shallowRef } from 'vue'
import { firstDrawing } from '@/platform/firstDrawing'
import type { LaterSteps } from './startHome'

/** Reminders and offers are fetched after the first drawing; the start waits until they have brought their steps. */
export function useLaterSteps() {
  const Reminders = shallowRef<Component>()
  firstDrawing()
    .then(() => import('../reminders/HomeReminders.vue'))
    .then((arrived) => {
      Reminders.value = arrived.default
    })
    .catch(() => console.warn("Home's reminders did not arrive"))

  let takeSteps = (_: LaterSteps) => {}
  const laterSteps = new Promise<LaterSteps>((take) => {
    takeSteps = take
  })

  return { Reminders, laterSteps, takeSteps }
}
