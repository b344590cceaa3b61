import { askServer, endpointTable } from '@/core/server'
import { type CheckRollRule, isTaken, type TodaysRecord } from './rollCallWindow'

interface Today {
  mendCheckrollRule: CheckRollRule[] | null
  mendCheckrollAutoRecord: TodaysRecord | null
}

export const askToday = async () => (await askServer<Today | null>(endpointTable.get_user_bind_rule)).result

/** On whichever phone. The office may have found it abnormal since, and then wants another one. */
export const isTakenToday = async () => isTaken((await askToday())?.mendCheckrollAutoRecord)
