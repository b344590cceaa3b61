import { asAt, now } from '../server/clock'
import { onFirstDay } from '../server/state'
import { demoFamily } from '../world/demoFamily'
import { accounts, inmates } from '../world/people'
import { writeHome } from './answers'

onFirstDay('demo family messages', () => {
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  const son = inmates.find(({ code }) => code === demoFamily.inmate)!
  const daysAgo = (days: number, job: () => unknown) => asAt(now().getTime() - days * 24 * 3600_000, job)

  daysAgo(2, () => writeHome(mother, son, '妈，我在这里一切都好，最近学会了木工。'))
  daysAgo(1, () => writeHome(mother, son, '妈，天冷了，记得按时吃药。'))
})
