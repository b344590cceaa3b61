/*
 * Reads, cancels and deletes bookings at a unit's server, and brings its differing replies to one
 * form: a plain value when it worked, a thrown Failure when it was refused. The kind given to
 * unitBookingsAt settles which endpoints are asked.
 */
import {
  endpointTable,
  type Failure,
  http,
  http3,
  type Reply,
  type Rows,
  saysYes,
  unrefused,
} from '@/core/server'
import type { MeetingAccount } from '@/platform/meetingPlugin'
import { askUnit } from '../unitServer'
import type { UnitBooking, UnitBookingKind } from './unitBookingKinds'

type Reasons = Partial<Rows<{ content: string }>> | null
const reasonsIn = (reply: Reply<Reasons>) =>
  (unrefused(reply).result?.rows ?? []).map(({ content }) => content)

/** Why people may cancel, as the main server has it. */
export const usualReasons = () => http<Reasons>(endpointTable.get_cancel_reason).then(reasonsIn)

/** What a prison's service answers, by its number: it is cancelled with 1 and 2. */
const cancellations = ['预约不存在', '取消成功', '预约已取消', '预约已关闭,不可取消']

interface Device extends Omit<MeetingAccount, 'server'> {
  serverip: string
  serverport: string | number
}

/** What can be asked about one kind of bookings at one unit's server. */
export function unitBookingsAt(server: string, { isAtPrison }: UnitBookingKind) {
  const ask = <Result>(endpoint: string, wish?: object) =>
    http3<Result | null>(server, endpoint, wish && { json: wish })
  const filtered = <Result>(endpoint: string, filter: object) => askUnit<Result>(server, endpoint, { filter })

  return {
    async read(id: string) {
      const { result } = isAtPrison
        ? unrefused(await ask<Rows<UnitBooking>>(endpointTable.meeting_detail, { id }))
        : await filtered<Rows<UnitBooking>>(endpointTable.video_meeting_detail, { id })
      // Undefined where the reply has no row, which callers take to mean that there is no such
      // booking.
      return result?.rows?.[0]
    },

    reasons: () => ask<Reasons>(endpointTable.get_cancel_reason).then(reasonsIn),

    /** Answers what is to be said of it. */
    async cancel(id: string, note?: string) {
      if (!isAtPrison) {
        const reply = await filtered(endpointTable.video_cancel, { ids: [id], note })
        // The reply's own status may be a text such as 'false'; 0 is written over it so that
        // isRefusal knows the failure.
        if (!saysYes(reply)) throw { ...reply, status: 0 } satisfies Failure
        return reply.message
      }
      const { result } = await ask<{ status?: number }>(endpointTable.cancel_meeting, { id, note })
      // The status may be a text: '1' becomes 1 and gives 取消成功. A missing one counts as 0, which
      // is refused with 预约不存在.
      const answer = Number(result?.status ?? 0)
      const message = cancellations[answer]
      // 2 passes as well, since the booking is cancelled already. 3 is refused with its text, a
      // number outside the list without one.
      if (answer !== 1 && answer !== 2) throw { status: 0, message } satisfies Failure
      return message
    },

    /** Meetings at a prison are deleted at the main server. */
    async remove(id: string) {
      const reply = await (isAtPrison
        ? http<null>(endpointTable.del_meeting_record, { id })
        : filtered<{ status?: boolean }>(endpointTable.video_del, { id }))
      // An inner status, where there is one, overrules the outer: { status: 1, result: { status:
      // '0' } } is refused. Without it the reply itself is judged.
      if (!saysYes(reply.result?.status == null ? reply : reply.result))
        throw { ...reply, status: 0 } satisfies Failure
    },

    async account(id: string): Promise<MeetingAccount> {
      const reply = await filtered<Rows<Device>>(endpointTable.video_info, { id })
      const device = reply.status ? reply.result?.rows?.[0] : undefined
      // An empty list of rows ends here too, with the whole reply thrown.
      if (!device) throw reply satisfies Failure
      const { serverip, serverport, username, name, devno, password } = device
      return { server: `${serverip}:${serverport}`, username, name, devno, password }
    },
  }
}
