import type { Facts } from '@/ui'

interface Attendee {
  name?: string
  relation?: string
  cardno?: string
}

/** A booking that a unit's own server keeps. */
export interface ReservationRecord {
  id?: string
  reservationid?: string
  status: string
  /** Why it was refused. */
  result?: string
  perinfoname?: string
  syou?: string
  syouname?: string
  meetingplace?: string
  meetingdate?: string
  startime?: string
  endtime?: string
  reservationdate?: string
  familyInfos?: Attendee[]
  /** Of a meeting at a prison, in place of `familyInfos`: each parted by commas. */
  familyname?: string
  familyidcard?: string
  relation?: string
  /** The room, while it is running. */
  confid?: string
  confpsw?: string
}

/** Everything in which one kind of such bookings differs from another. */
export interface ReservationKind {
  title: string
  /** By letter: the state's name, and the state of a review whose colour it has. */
  states: Record<string, { name: string; status: string }>
  facts(booking: ReservationRecord): Facts
  /** Meetings at a prison have a service of their own, which names no relations. */
  isAtPrison?: true
  canCancel: boolean
}

const cancelled: ReservationKind['states'] = { Q: { name: '已取消', status: 'Q' } }
const onSite: ReservationKind['states'] = {
  ...cancelled,
  W: { name: '未审批', status: 'W' },
  Y: { name: '审批通过', status: 'Y' },
  N: { name: '不通过', status: 'N' },
  O: { name: '已过期', status: 'O' },
}
const remote = (word: string): ReservationKind['states'] => ({
  ...cancelled,
  F: { name: '待审批', status: 'W' },
  W: { name: `待${word}`, status: 'Y' },
  A: { name: `${word}中`, status: 'Y' },
  P: { name: `已${word}`, status: 'O' },
  E: { name: '已过期', status: 'O' },
})

const onSiteTime = ({ meetingdate = '', startime = '', endtime = '' }: ReservationRecord) => ({
  label: '预约时间',
  value: `${meetingdate} ${startime}-${endtime}`,
})
const remoteTime = ({ reservationdate }: ReservationRecord) => ({ label: '预约时间', value: reservationdate })

/** By the page's `meeting_type`. */
export const reservationKinds = new Map<string, ReservationKind>([
  [
    '1',
    {
      title: '现场会见',
      states: onSite,
      facts: (one) => [{ label: '监狱', value: one.syou }, onSiteTime(one)],
      isAtPrison: true,
      canCancel: true,
    },
  ],
  [
    '2',
    {
      title: '远程视频会见',
      states: remote('会见'),
      facts: (one) => [
        { label: '服刑人员', value: one.perinfoname },
        { label: '会见单位', value: one.meetingplace },
        remoteTime(one),
      ],
      canCancel: true,
    },
  ],
  [
    '3',
    {
      title: '现场探视',
      states: onSite,
      facts: (one) => [
        { label: '学员', value: one.perinfoname },
        { label: '探视单位', value: one.meetingplace },
        onSiteTime(one),
      ],
      canCancel: true,
    },
  ],
  [
    '4',
    {
      title: '远程视频探视',
      states: remote('探视'),
      facts: (one) => [
        { label: '学员', value: one.perinfoname },
        { label: '戒毒所', value: one.syouname },
        remoteTime(one),
      ],
      canCancel: false,
    },
  ],
])

export function attendeesOf(kind: ReservationKind, booking: ReservationRecord): Attendee[] {
  if (!kind.isAtPrison) return booking.familyInfos ?? []
  const cards = booking.familyidcard?.split(',') ?? []
  return booking.familyname
    ? booking.familyname.split(',').map((name, at) => ({ name, cardno: cards[at] }))
    : []
}
