import { fetchLater } from './fetchLater'
import type { LaterSteps } from './startHome'

/** Reminders and offers come later; the start waits until they have brought their steps. */
export function useLaterSteps() {
  const Reminders = fetchLater(
    "Home's reminders",
    async () => (await import('../reminders/HomeReminders.vue')).default,
  )

  let takeSteps = (_: LaterSteps) => {}
  const laterSteps = new Promise<LaterSteps>((take) => {
    takeSteps = take
  })

  return { Reminders, laterSteps, takeSteps }
}
