/*
 * Tells a page whether it may show payments, asking the server again at each showing on iPhones.
 */
import { ref } from 'vue'
import { onShow } from '@/core/pages'
import { api, endpointTable, http } from '@/core/server'
import { latestOnly } from '@/core/use'
import { device } from '@/platform/device'
import type { Calls } from '../portals'

/**
 * One unit type has an endpoint of its own; the others read a note. Anything but "Y", even no
 * result, means no.
 */
async function mayPayOnIphone(unitType: Calls['unitType']) {
  if (unitType !== 'KANSOUSUO') return (await api.remit.get_note('paystate')).result?.content === 'Y'
  const wish = { json: { type: 'paystate' } }
  const { result } = await http<{ paystate: string } | null>(endpointTable.ifios_hkStatic, wish, {
    method: 'POST',
  })
  return result?.paystate === 'Y'
}

/** iPhones show nothing about payments when the server says so. */
export function useMayPay(unitType: Calls['unitType']) {
  // Stays true on other platforms, and until an iPhone gets its answer. A failed request keeps the
  // last value.
  const mayPay = ref(true)
  const ask = latestOnly(mayPayOnIphone, (answer) => {
    mayPay.value = answer
  })
  onShow(() => {
    if (device.platform === 'ios')
      ask(unitType).catch((failure) => console.warn('The rule for iPhones did not arrive', failure))
  })
  return mayPay
}
