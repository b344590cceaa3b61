import { accepted, askServer, olderTable, type Received, rowsOf, unrefused } from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'

const read = <Result>(path: string, query = {}) =>
  askServer<Result>(path, query, { by: 'http2', method: 'GET' })

export const fetchBalance = async () =>
  unrefused(await read<{ balance?: number } | null>(olderTable.getBalance)).result?.balance
export const fetchParValues = async () =>
  rowsOf(unrefused(await read<number[]>(olderTable.getParValues)).result)

async function readPage<Row>(path: string, current: number, query = {}): Promise<ListPage<Received<Row>>> {
  const { result, page } = accepted(await read<Row[]>(path, { size: 10, current, ...query }))
  return { rows: rowsOf(result), pageCount: page?.pages ?? 1 }
}

interface OldCall {
  type: number
  name: string
  startTm: string
  /** Minutes. */
  callLen: number
}

export const fetchCalls = (page: number) =>
  readPage<OldCall>(olderTable.tmsCallRecords, page, { type: 1, id: store.familyinfo.id })

export const fetchTopUps = (page: number) =>
  readPage<{ rechargeType: string; payTm?: string; amount: number }>(olderTable.recharge, page)
