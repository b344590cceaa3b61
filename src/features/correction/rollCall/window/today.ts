import { askResult, endpointTable, numbered, rowsOf } from '@/core/server'
import { type CheckRollRule, isTaken, type TodaysRecord } from './rollCallWindow'

interface Today {
  mendCheckrollRule?: CheckRollRule[]
  mendCheckrollAutoRecord?: TodaysRecord | null
}

const withCodes = numbered('isRemedy', 'isRecord', 'isUnusual')

/** The office's rule and today's roll call, as far as there are any. */
export async function askToday() {
  const result = await askResult<Today | null>(endpointTable.get_user_bind_rule)
  const [rule] = rowsOf(result?.mendCheckrollRule).map(withCodes)
  const record = result?.mendCheckrollAutoRecord
  return { rule, record: record && withCodes(record) }
}

/** On whichever phone. The office may have found it abnormal since, and then wants another one. */
export const isTakenToday = async () => isTaken((await askToday()).record)
