import { store } from '@/core/store'
import type { Choice } from '@/features/visits/booking'
import type { Meeting } from '../meetingFlow'

export interface VisitKind {
  /** 1 at a prison, 2 at a rehabilitation centre. */
  type: '1' | '2'
  /** Under which the page after it knows it. */
  meetingType: 'xcService' | 'jdXcService'
  /** Answers the booking's id. */
  book(server: string, wish: object): Promise<string | undefined>
}

export function visitWish({ inmate, family }: Meeting, { date, slot }: Choice, { type }: VisitKind) {
  const [startime, endtime] = slot.split('-')
  return {
    familyinfo: family.map(({ id, name, cardno, mobile, address }) => ({
      familyinfofk: id,
      familyname: name,
      familyidcard: cardno,
      familyphone: mobile || store.familyinfo.phone,
      familyaddress: address,
    })),
    perinfofk: inmate.id,
    syou: inmate.syou,
    meetingdate: date,
    startime,
    endtime,
    type,
    idCard: store.familyinfo.idcard,
  }
}
