/*
 * Asks the server for the log-off's status; only the result 'W' counts as waiting.
 */
import { accepted, endpointTable, http5 } from '@/core/server'
import { store } from '@/core/store'

/** Whether a log-off is under review. */
export async function isLogOffWaiting() {
  // An empty `userId` falls back to the family's id.
  const asker = store.userinfo.userId || store.familyinfo.id
  const options = { method: 'POST' }
  return accepted(await http5<string>(endpointTable.reqSelectStatus, {}, options, asker)).result === 'W'
}
