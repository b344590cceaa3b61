import { askResult, endpointTable } from '@/core/server'

interface OpenTime {
  status: number | string
  message?: string
}

/** Why a unit takes no bookings at this moment; nothing when it does. */
export async function closedFor(syoufk: string) {
  const wish = { syoufk }
  const told = await askResult<OpenTime | null>(endpointTable.hasOpenTime, wish, { method: 'GET' })
  return Number(told?.status) === 1 ? undefined : told?.message || '该单位当前不可预约'
}
