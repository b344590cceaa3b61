import { askServer, type Endpoint, endpointTable, unrefused } from '@/core/server'
import type { SignActivity } from '@/core/store'

/** Looks something up as the family; this service may leave out its `status`. */
export const look = async <Result>(endpoint: Endpoint, data?: object) =>
  unrefused(await askServer<Result>(endpoint, data, { method: 'GET' })).result

export const findActivity = () => look<SignActivity | null>(endpointTable.siginActivity)
