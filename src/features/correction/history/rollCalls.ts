import { askResult, type Endpoint, endpointTable, numbered, rowsOf } from '@/core/server'
import { daysOf } from '@/ui'

export interface CheckRollRecord {
  /** YYYY-MM-DD */
  checkrollDay: string
  endTime?: string
  /** 0 normal, 1 not, 2 handed in: the office has yet to look at it. */
  isUnusual: number
  /** 1 when it was made up for. */
  isReplenish?: number
  /** How it was taken: one of `kinds`, if the app knows it. */
  dataType?: string
  location?: string
  recordExceptionVoList?: { unusual: string }[] | null
}

const withCodes = numbered('isUnusual', 'isReplenish')

const ask = async (endpoint: Endpoint, period: Record<string, string>) =>
  rowsOf(await askResult<CheckRollRecord[]>(endpoint, period)).map(withCodes)

/** The roll calls of one day (YYYY-MM-DD), as the office has them. */
export const rollCallsOf = (cretime: string) => ask(endpointTable.checkroll_record_detail, { cretime })

const dayAfter = (date: string) => new Date(Date.parse(date) + 24 * 3600_000).toJSON().slice(0, 10)

/** The first roll call of each day that a month (YYYY-MM) shows, by its date. */
export async function firstRollCalls(month: string): Promise<ReadonlyMap<string, CheckRollRecord>> {
  const dates = daysOf(month).map(({ date }) => date)
  const [startTime = '', last = ''] = [dates[0], dates[dates.length - 1]]
  const records = await ask(endpointTable.checkroll_record_list, { startTime, stopTime: dayAfter(last) })
  return new Map(records.reverse().map((record) => [record.checkrollDay, record]))
}
