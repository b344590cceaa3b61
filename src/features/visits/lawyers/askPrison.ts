import { askServer, endpointTable, unrefused } from '@/core/server'

/** The main server hands a request on to the prison's own, `action`, and answers with that one's `result`. */
export const askPrison = async <Result>(syoufk: string | undefined, action: string, fields: object) =>
  unrefused(
    await askServer<Result | null>(endpointTable.remote_meeting_common, { action, syoufk, ...fields }),
  ).result
