import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'

export const missing = (what: string) => (failure: unknown) => console.warn(`${what} did not arrive`, failure)

interface Code {
  content: string
}

/** What the forms offer as relations. */
export async function keepRelations() {
  const { result } = await askServer<Code[]>(endpointTable.syCodeList, { type: 'QSGX_TM' })
  if (result?.length) store.relations = result.map(({ content }) => content)
}

/** The numbers that the video family phone calls from, parted by commas; answers them when the server has named any. */
export async function keepVideoTelephone() {
  const { result } = await askServer<Code[]>(endpointTable.getRemotePhone, { keytype: 'twoVideoTelephone' })
  if (result?.[0]) store.videoTelephone = result[0].content
  return result?.[0]?.content
}

/** Has the server divide the family's money among its accounts. */
export const divideWallet = () => askServer(endpointTable.divideAccounts)
