import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'

/** The last call of the account; below a `balance` of 0 it is not paid. */
export interface CallCharge {
  balance: number
  payMode?: string
  /** What the unpaid call costs; its sign says nothing. */
  consumeAcount?: number | string
  callRecordsId?: string
  videoAmount?: number | string
}

/** Nothing when no call was charged, or when nobody could say. */
export async function latestCharge() {
  try {
    const wish = { pattern: 'platform', id: store.familyinfo.id }
    const { result } = await askServer<CallCharge | null>(endpointTable.getCallRecord, wish, { by: 'http2' })
    return result ?? undefined
  } catch (failure) {
    console.warn('The latest call charge is not known', failure)
    return undefined
  }
}
