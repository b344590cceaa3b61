import { endpointTable, http, type Reply, type Rows, rowsOf, saysYes } from '@/core/server'
import { store } from '@/core/store'
import { isRealNamed } from '@/features/account'

export interface DeskBooking {
  reservationid: string
  pername?: string
  relation?: string
  reservationdate?: string
  meetingstart?: string
  meetingend?: string
}

const askDesk = <Result>(endpoint: string, filter: object) =>
  http<Result | null>(endpoint, { json: { data: { filter } } })

/** The family's bookings with which a unit's desk has not dealt; the service may refuse where there are none. */
export async function waitingAt(syoufk: string) {
  // Without a number the service would not know whose are meant.
  if (!isRealNamed()) return []
  const filter = { familycard: store.familyinfo.idcard, syoufk, status: 'F' }
  const { result } = await askDesk<Partial<Rows<DeskBooking>>>(endpointTable.reservationListAfter, filter)
  return rowsOf(result?.rows)
}

export interface Deed {
  button: string
  /** On the button, once it is done. */
  done: string
  send(id: string): Promise<Reply>
}

function done(reply: Reply) {
  if (!saysYes(reply)) throw reply
  return reply
}

/** What the desk does with a booking. */
export const deeds: Deed[] = [
  {
    button: '办理',
    done: '已办理',
    send: (id) => askDesk(endpointTable.reservationSign, { id, status: 'Y' }).then(done),
  },
  {
    button: '取消预约',
    done: '已取消预约',
    send: (id) => askDesk(endpointTable.reservationCancel, { ids: [id] }).then(done),
  },
]
