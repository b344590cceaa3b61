import { askServer, endpointTable, unrefused } from '@/core/server'

interface OpenTime {
  status: number
  message?: string
}

/** Why a unit takes no bookings at this moment; nothing when it does. */
export async function closedFor(syoufk: string) {
  const { result } = unrefused(
    await askServer<OpenTime | null>(endpointTable.hasOpenTime, { syoufk }, { method: 'GET' }),
  )
  return result?.status === 1 ? undefined : result?.message || '该单位当前不可预约'
}
