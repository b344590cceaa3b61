import { type Call, type Data, needs, type Reply } from '../../server/operations'

/** As `needs`, for the servers of remote meetings, to which the fields come in `data.filter`. */
export const filtered = (fields: string, operation: (filter: Data, call: Call) => Reply) =>
  needs(fields.replace(/[^\s|]+/g, 'data.filter.$&'), (call) => operation(call.data.data.filter, call))
