import { store } from '@/core/store'
import { device } from '@/platform/device'
import {
  askPermission,
  checkBatteryOptimization,
  checkOverlaysPermission,
  ignoreBatteryOptimization,
  startOverlaysPermission,
} from '@/platform/permissions'
import { questions } from '../questions/questions'
import type { Ask } from '../questions/useQuestions'
import { keepPlace } from './place'

const wanted = [
  { name: 'overlays', isGranted: checkOverlaysPermission, open: startOverlaysPermission },
  { name: 'battery', isGranted: checkBatteryOptimization, open: ignoreBatteryOptimization },
] as const

/** What a phone has to allow so that a call from inside reaches the family. */
export async function askPermissions(ask: Ask) {
  if (device.platform === 'ios') {
    await askPermission('location')
    await askPermission('notices')
    // The phone may look for it longer than people stay.
    void keepPlace()
    return
  }
  await askPermission('notices')
  const missing = await Promise.all(
    // Who has said no is not asked again before the next sign-in.
    wanted.map(async (one) => store.promiseStatus[one.name] && !(await one.isGranted())),
  )
  await Promise.all(
    wanted.map(async ({ name, open }, at) => {
      if (!missing[at]) return
      store.promiseStatus[name] = await ask(questions[name])
      if (store.promiseStatus[name]) await open()
    }),
  )
}
