import { rowsOf } from '@/core/server'
import type { Facts } from '@/ui'

interface Attendee {
  name?: string
  relation?: string
  cardno?: string
}

/** A booking that a unit's own server keeps. */
export interface UnitBooking {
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
  /** When it was made. */
  cretime?: string
  familyInfos?: Attendee[] | null
  /** Of a meeting at a prison, in place of `familyInfos`: each parted by commas. */
  familyname?: string
  familyidcard?: string
  relation?: string
  /** The room, while it is running. */
  confid?: string
  confpsw?: string
}

interface Button {
  text: string
  does: 'cancel' | 'remove' | 'answer'
}

/** Everything in which one kind of such bookings differs from another. */
export interface UnitBookingKind {
  title: string
  /** By letter: the state's name, and the state of a review whose colour it has. */
  states: Record<string, { name: string; status: string }>
  /** By letter: the one thing that can be done with it as it stands. */
  buttons: Record<string, Button>
  facts(booking: UnitBooking): Facts
  party: { title: string; facts(attendee: Attendee): Facts }
  /** Meetings at a prison have a service of their own, which names no relations. */
  isAtPrison?: true
}

const cancelled = { Q: { name: '已取消', status: 'Q' } }
const onSite = {
  ...cancelled,
  W: { name: '未审批', status: 'W' },
  Y: { name: '审批通过', status: 'Y' },
  N: { name: '不通过', status: 'N' },
  O: { name: '已过期', status: 'O' },
}
const remote = (word: string) => ({
  ...cancelled,
  F: { name: '待审批', status: 'W' },
  W: { name: `待${word}`, status: 'Y' },
  A: { name: `${word}中`, status: 'Y' },
  P: { name: `已${word}`, status: 'O' },
  E: { name: '已过期', status: 'O' },
})

const cancel: Button = { text: '取消预约', does: 'cancel' }
const untilDecided = { F: cancel, W: cancel }
const whileRunning = { A: { text: '接听', does: 'answer' } } as const
const onceExpired = { E: { text: '删除预约', does: 'remove' } } as const

const onSiteTime = ({ meetingdate = '', startime = '', endtime = '' }: UnitBooking) => ({
  label: '预约时间',
  value: `${meetingdate} ${startime}-${endtime}`,
})
const remoteTime = ({ reservationdate }: UnitBooking) => ({ label: '预约时间', value: reservationdate })

const partyWith = (hasRelations: boolean): UnitBookingKind['party'] => ({
  title: '家属信息',
  facts: ({ name, relation, cardno }) => [
    { label: '姓名:', value: name },
    hasRelations && { label: '关系:', value: relation || '--' },
    { label: '身份证:', value: cardno || '--' },
  ],
})

/** By the `meeting_type` of a push. */
export const unitBookingKinds = new Map<string, UnitBookingKind>([
  [
    '1',
    {
      title: '现场会见',
      states: onSite,
      buttons: { ...untilDecided, ...onceExpired },
      facts: (one) => [{ label: '监狱', value: one.syou }, onSiteTime(one)],
      party: partyWith(false),
      isAtPrison: true,
    },
  ],
  [
    '2',
    {
      title: '远程视频会见',
      states: remote('会见'),
      buttons: { ...untilDecided, ...whileRunning, ...onceExpired },
      facts: (one) => [
        { label: '服刑人员', value: one.perinfoname },
        { label: '会见单位', value: one.meetingplace },
        remoteTime(one),
      ],
      party: partyWith(true),
    },
  ],
  [
    '3',
    {
      title: '现场探视',
      states: onSite,
      buttons: { ...untilDecided, ...whileRunning, ...onceExpired },
      facts: (one) => [
        { label: '学员', value: one.perinfoname },
        { label: '探视单位', value: one.meetingplace },
        onSiteTime(one),
      ],
      party: partyWith(true),
    },
  ],
  [
    '4',
    {
      title: '远程视频探视',
      states: remote('探视'),
      buttons: { ...whileRunning, ...onceExpired },
      facts: (one) => [
        { label: '学员', value: one.perinfoname },
        { label: '戒毒所', value: one.syouname },
        remoteTime(one),
      ],
      party: partyWith(true),
    },
  ],
])

const { F, W, P, Q } = remote('会见')
const remove: Button = { text: '删除订单', does: 'remove' }

/** A remote meeting among the family's own records. */
export const recordedMeeting: UnitBookingKind = {
  title: '家属远程会见',
  states: { F, W, P, Q },
  buttons: { ...untilDecided, Q: remove, N: remove },
  facts: (one) => [
    { label: '服刑人员：', value: one.perinfoname },
    { label: '监\u2003\u2003狱：', value: one.meetingplace },
    { label: '预约时间：', value: one.reservationdate },
    { label: '登记时间：', value: one.cretime },
  ],
  party: {
    title: '预约家属',
    facts: ({ name = '', relation, cardno }) => [
      { label: name, value: relation },
      { label: '身份证号：', value: cardno || '--' },
    ],
  },
}

export function attendeesOf(kind: UnitBookingKind, booking: UnitBooking): Attendee[] {
  if (!kind.isAtPrison) return rowsOf(booking.familyInfos)
  const cards = booking.familyidcard?.split(',') ?? []
  return booking.familyname
    ? booking.familyname.split(',').map((name, at) => ({ name, cardno: cards[at] }))
    : []
}
