import { useSnapshot } from '@/core/pages'
import { store } from '@/core/store'

export const lawyerSteps = {
  bar: '律师会见预约',
  steps: ['服刑单位', '服刑人员', '会见单位', '会见人员', '会见时间'],
}

/** What the steps before have gathered. */
export const useLawyerBooking = () =>
  useSnapshot(() => ({
    prison: store.lsyyOu,
    inmate: store.meetingPerinfo,
    place: store.meetingUnit,
    lawyer: store.ls_order,
    companions: store.ls_peers,
  }))

/** Hands it on to the next step. Companions stay in the store, where their page changes them. */
export function keepLawyerBooking({
  prison,
  inmate,
  place,
  lawyer,
}: Omit<ReturnType<typeof useLawyerBooking>, 'companions'>) {
  store.syoufk = prison.syoufk ?? ''
  store.lsyyOu = prison
  store.meetingPerinfo = inmate
  store.meetingUnit = place
  store.ls_order = lawyer
}
