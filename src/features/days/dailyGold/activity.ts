import { askResult, type Endpoint, endpointTable } from '@/core/server'
import type { SignActivity } from '@/core/store'

/** Asks the service that keeps a family's gold. */
export const askGold = <Result>(endpoint: Endpoint, data?: object) =>
  askResult<Result>(endpoint, data, { method: 'GET' })

export const findActivity = () => askGold<SignActivity | null>(endpointTable.siginActivity)
