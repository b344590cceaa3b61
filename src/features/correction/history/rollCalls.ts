import { askServer, endpointTable } from '@/core/server'

export interface CheckRollRecord {
  /** YYYY-MM-DD */
  checkrollDay: string
  endTime?: string
  /** 0 normal, 1 not, 2 handed in: the office has yet to look at it. */
  isUnusual: number
  /** 1 when it was made up for. */
  isReplenish?: number
  dataType?: 'auto' | 'address_book' | 'dial_plate' | string
  location?: string
  recordExceptionVoList?: { unusual: string }[]
}

/** The roll calls of one day (YYYY-MM-DD), as the office has them. */
export async function rollCallsOf(cretime: string) {
  const { result } = await askServer<CheckRollRecord[] | null>(endpointTable.checkroll_record_detail, {
    cretime,
  })
  return result ?? []
}
