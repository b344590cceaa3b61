import { askServer, type Endpoint, endpointTable, type Page, rowsOf, unrefused } from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'
import type { NamedState } from '@/ui'

/** A talk with the head of a ward, as the family has asked for it. */
export interface Talk {
  id: string
  wardenName: string
  prisonersName: string
  /** YYYY-MM-DD HH:mm:ss */
  startDate: string
  status: string
  /** Why it was refused or revoked. */
  remark?: string
}

/** By the `status` of a talk. */
export const states: Record<string, NamedState | undefined> = {
  0: { text: '待审批', tone: 'blue' },
  1: { text: '已通过', tone: 'green' },
  2: { text: '已拒绝', tone: 'red' },
  3: { text: '已完成' },
  4: { text: '已取消' },
  5: { text: '已过期' },
  6: { text: '已撤销' },
}

/** Asks the service of the reception, which may leave out its `status`. */
export const askReception = async <Result>(endpoint: Endpoint, wish: object) =>
  unrefused(await askServer<Result | null>(endpoint, wish)).result

async function list(wish: object): Promise<ListPage<Talk>> {
  const found = await askReception<Page<Talk>>(endpointTable.warden_reservationList, wish)
  // It may come as a number.
  const rows = rowsOf(found?.data).map((talk) => ({ ...talk, status: String(talk.status) }))
  return { rows, pageCount: found?.pageCount ?? 0 }
}

/** A page of the family's talks, the newest first: those in one state, or all. */
export const findTalks = (status: string, pageNo: number) =>
  list({ userId: store.familyinfo.id, status, rank: 'CRETIME', desc: true, pageNo, pageSize: 10 })

export const readTalk = async (id: string): Promise<Talk | undefined> => (await list({ id })).rows[0]

export const cancelTalk = (id: string) =>
  askReception(endpointTable.cancel_warden_reservation, { id, status: '4' })
