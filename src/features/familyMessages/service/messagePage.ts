import { askResult, type Endpoint, endpointTable, rowsOf } from '@/core/server'
import { type FamilyMessage, messageFrom } from './message'

const pageSize = 10

/** One page of messages or of their orders, and how many there are in all. */
export async function messagePage(endpoint: Endpoint, wanted: object, pageNo = 1) {
  const query = { ...wanted, pageNo, pageSize }
  const found = await askResult<{ data?: FamilyMessage[]; count?: number } | null>(endpoint, query)
  const rows = rowsOf(found?.data).map(messageFrom)
  const count = Number(found?.count ?? rows.length)
  return { rows, count, pageCount: Math.ceil(count / pageSize) }
}

/** The orders at a unit that wait to be paid: sent messages and, unless a `type` is named, letters from inside. */
export const unpaidPage = (syoufk: string, pageNo?: number, type?: FamilyMessage['type']) =>
  messagePage(endpointTable.reqOrderList, { syoufk, payStatusList: [0], type }, pageNo)
