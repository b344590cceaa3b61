import { askServer, type Endpoint, endpointTable, unrefused, unrefusedByCode } from '@/core/server'
import type { SignActivity } from '@/core/store'

/** Asks the service that keeps a family's gold. Beside a `result` its `code` may be one of its own. */
export async function askGold<Result>(endpoint: Endpoint, data?: object, method = 'GET') {
  const reply = await askServer<Result>(endpoint, data, { method })
  return unrefused(reply.result ? reply : unrefusedByCode(reply)).result
}

export const findActivity = () => askGold<SignActivity | null>(endpointTable.siginActivity)
