import { endpointTable, http5 } from '@/core/server'
import { store } from '@/core/store'
import { device } from '@/platform/device'

interface Code {
  content: string
}

const ask = <T>(url: string, data: object = {}) =>
  http5<T>(url, data, { method: 'POST' }, store.familyinfo.id)

/** What the forms offer as relations. */
export async function keepRelations() {
  const { result } = await ask<Code[]>(endpointTable.syCodeList, { type: 'QSGX_TM' })
  if (result?.length) store.relations = result.map(({ content }) => content)
}

/** The number that the video family phone calls from. */
export async function keepVideoTelephone() {
  if (device.platform !== 'android') return
  const { result } = await ask<Code[]>(endpointTable.getRemotePhone, { keytype: 'twoVideoTelephone' })
  if (result?.[0]) store.videoTelephone = result[0].content
}

/** Has the server divide the family's money among its accounts. */
export const divideWallet = () => ask(endpointTable.divideAccounts)
