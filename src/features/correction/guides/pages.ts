/*
 * Registers lazily loaded screens for everybody, each imported when its loader runs.
 */
import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/shejiao/intr_use': () => import('./InstructionsPage.vue'),
  'pages/shejiao/direct': () => import('./PhoneSettingsPage.vue'),
  'pages/shejiao/robot': () => import('./RobotPage.vue'),
})
