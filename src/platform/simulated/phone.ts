/*
 * Passes simulated pushes to the app and answers its permission questions from the switches of the
 * settings sheet. A sandbox:push event becomes a notice, and only a tap on it reports the message.
 */
import type { AnalysisHalf, AppPluginHalf } from '../vendors'
import { post } from './notices'
import { openOtherApp } from './otherApp'
import { isAllowed, showSettings } from './settings'

export const appPlugin: AppPluginHalf = {
  async initPushReceiver(_, report) {
    window.addEventListener('sandbox:push', (event) => {
      event.preventDefault()
      // The text stays with the notice: { text: 'Hi', id: 3 } reports {"id":3}.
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
