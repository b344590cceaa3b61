import { store } from '@/core/store'

export const steps = ['服刑单位', '服刑人员', '会见单位', '会见人员', '会见时间'] as const

/** What the steps have gathered. Other flows write some of these fields, too: each step reads them once, as it opens. */
export const readBooking = () => ({
  prison: store.lsyyOu,
  inmate: store.meetingPerinfo,
  place: store.meetingUnit,
  lawyer: store.ls_order,
  companions: store.ls_peers,
})

/** Hands all of it to the next step. */
export function keepBooking({ prison, inmate, place, lawyer, companions }: ReturnType<typeof readBooking>) {
  store.syoufk = prison.syoufk ?? ''
  store.lsyyOu = prison
  store.meetingPerinfo = inmate
  store.meetingUnit = place
  store.ls_order = lawyer
  store.ls_peers = companions
}
