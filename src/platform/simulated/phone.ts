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

const events = keptList<{ id: string }>('calendar')

export const calendar: CalendarHalf = {
  async addSchedule(event) {
    if (!isAllowed('calendar')) return {}
    const id = String(Date.now())
    events.write([...events.read(), { ...event, id }])
    return { id }
  },
  async deleteSchedule({ id }) {
    events.write(events.read().filter((event) => event.id !== id))
  },
}
