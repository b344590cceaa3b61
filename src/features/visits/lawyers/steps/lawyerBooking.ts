import { useSnapshot } from '@/core/pages'
import { type LegalVisitor, store } from '@/core/store'

export const lawyerSteps = {
  bar: '律师会见预约',
  steps: ['服刑单位', '服刑人员', '会见单位', '会见人员', '会见时间'],
}

const readBooking = () => ({
  prison: store.lsyyOu,
  inmate: store.meetingPerinfo,
  place: store.meetingUnit,
  lawyer: store.ls_order,
  companions: store.ls_peers,
})

export interface LawyerBooking extends ReturnType<typeof readBooking> {
  /** The person who is being typed on this page. */
  typed?: LegalVisitor
}

/** What the steps before have gathered. */
export const useLawyerBooking = () => useSnapshot<LawyerBooking>(readBooking)

/** A new booking starts without companions; one that a reload brings back has them still. */
export const useNewLawyerBooking = () =>
  useSnapshot<LawyerBooking>(() => {
    store.ls_peers = []
    return readBooking()
  })

/** Hands it on to the next step. Companions stay in the store, where their page changes them. */
export function keepLawyerBooking({ prison, inmate, place, lawyer }: Omit<LawyerBooking, 'companions'>) {
  store.syoufk = prison.syoufk ?? ''
  store.lsyyOu = prison
  store.meetingPerinfo = inmate
  store.meetingUnit = place
  store.ls_order = lawyer
}
