import { askServer, type Endpoint, endpointTable, unrefused, unrefusedByCode } from '@/core/server'
import type { SignActivity } from '@/core/store'

/** Asks the service that keeps a family's gold. */
export const askGold = async <Result>(endpoint: Endpoint, data?: object, method = 'GET') =>
  unrefused(unrefusedByCode(await askServer<Result>(endpoint, data, { method }))).result

export const findActivity = () => askGold<SignActivity | null>(endpointTable.siginActivity)
