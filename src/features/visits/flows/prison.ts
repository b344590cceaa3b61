import { api } from '@/core/server'
import { store } from '@/core/store'
import { kinds } from '../records/kinds'
import { readTable } from '../time/slotTable'
import type { InmateRow, VisitFlow } from './flow'
import { findDebt } from './prisonDebt'
import { admits } from './prisonUnit'

/** A video call with a prison inmate, from the choice of the prison on. */
export const prison: VisitFlow = {
  person: '服刑人员',
  steps: ['选择单位', '选择服刑人员', '选择家属', '选择时间'],
  pages: {
    inmate: 'pages/meetingPackage/video_meeting/select_criminal',
    family: 'pages/meetingPackage/video_meeting/select_peo',
    time: 'pages/meetingPackage/video_meeting/select_time',
  },
  mostFamily: 3,
  noFamily: '请选择会见家属',

  async findUnits(wish) {
    const { result } = await api.common.get_service_opened_syou_list({ ...wish, syouTypes: ['JIANYU'] })
    return result ?? []
  },
  admits,

  async findInmates(syoufk) {
    const { result } = await api.familyphone.get_family_info({ syoufk, type: 'phone' })
    return (result?.rows ?? []) as InmateRow[]
  },
  findDebt,

  async findSlots() {
    const { result } = await api.familyphone.get_selectable_time_list({
      syoufk: store.syoufk,
      phone: store.familyphone,
      creuser: store.familyinfo.id,
      percode: store.selectPerinfo.code,
    })
    return readTable(Array.isArray(result) ? result : (result?.rows ?? []))
  },

  book: async (wish) => (await api.videomeeting.add_meeting({ ...wish })).result,
  records: kinds.prison,

  resultOf(booking) {
    if (booking.status && booking.status !== 'W') return kinds.prison.detailOf(booking.id)
    if (booking.payMode !== 'deposit') return ['pages/meetingPackage/video_meeting/success']
    return booking.depositPayStatus === 'N'
      ? ['pages/meetingPackage/video_meeting/success-non-payment', { payment: booking }]
      : ['pages/meetingPackage/video_meeting/success', { type: 'deposit' }]
  },
}

/** The same from the list of all inmates that the family is registered for. */
export const quick: VisitFlow = {
  ...prison,
  steps: prison.steps.slice(1),
  pages: {
    inmate: 'pages/meetingPackage/video_meeting/meeting_apply',
    family: 'pages/meetingPackage/video_meeting/family_choose',
    time: 'pages/meetingPackage/video_meeting/time_choose',
  },
}
