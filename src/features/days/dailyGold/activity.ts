import { askServer, type Endpoint, endpointTable, unrefused } from '@/core/server'
import type { SignActivity } from '@/core/store'

/** Asks the service that keeps a family's gold; it may leave out its `status`. */
export const askGold = async <Result>(endpoint: Endpoint, data?: object) =>
  unrefused(await askServer<Result>(endpoint, data, { method: 'GET' })).result

export const findActivity = () => askGold<SignActivity | null>(endpointTable.siginActivity)
