import type { CalendarObstacle, ScheduleEvent } from '../calendar'
import type { AnalysisHalf, AppPluginHalf, CalendarHalf } from '../vendors'
import { keptList } from './lists'
import { post } from './notices'
import { openOtherApp } from './otherApp'
import { isAllowed, showSettings } from './settings'

export const appPlugin: AppPluginHalf = {
  async initPushReceiver(_, report) {
    window.addEventListener('sandbox:push', (event) => {
      event.preventDefault()
      const { text = '点击查看', ...message } = (event as CustomEvent).detail
      post(text, () => report(JSON.stringify(message)))
    })
  },
  getPushRegistrationId: async () => ({ id: 'simulated-phone' }),
  upgrade: () => openOtherApp('应用商店', '更新本应用'),
}

export const analysis: AnalysisHalf = {
  checkOverlaysPermission: async () => ({ granted: isAllowed('overlays') }),
  startOverlaysPermission: () => showSettings(['overlays']),
  checkBatteryOptimization: async () => ({ granted: isAllowed('battery') }),
  ignoreBatteryOptimization: () => showSettings(['battery']),
}

const events = keptList<ScheduleEvent & { id: string }>('calendar')
const refusals = keptList<'calendar'>('refusals')

/** Android asks once more after a first refusal, and never after a second one. */
function calendarObstacle(): CalendarObstacle | undefined {
  const isAgain = refusals.read().includes('calendar')
  refusals.write(isAllowed('calendar') ? [] : ['calendar'])
  if (isAllowed('calendar')) return undefined
  return isAgain ? 'closed' : 'refused'
}

export const calendar: CalendarHalf = {
  async addSchedule(event) {
    const obstacle = calendarObstacle()
    if (obstacle) return { obstacle }
    const id = String(Math.max(Date.now(), ...events.read().map((one) => Number(one.id) + 1)))
    events.write([...events.read(), { ...event, id }])
    return { id }
  },
  async deleteSchedule({ id }) {
    const obstacle = calendarObstacle()
    if (!obstacle) events.write(events.read().filter((event) => event.id !== id))
    return { obstacle }
  },
}
