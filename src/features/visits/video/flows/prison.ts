import { api, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { openedUnits, unitTypes } from '@/features/family/units'
import { findVisitDays } from '@/features/visits/booking'
import { kinds } from '../records/kinds'
import type { InmateRow, Party, VisitFlow } from './flow'
import { findDebt } from './prisonDebt'
import { admits } from './prisonUnit'

/** What every service is told when it is asked for slots. */
export const slotWish = ({ syoufk, inmate }: Party) => ({
  syoufk,
  phone: store.familyphone,
  creuser: store.familyinfo.id,
  percode: inmate.code,
})

/** A video call with a prison inmate, from the choice of the prison on. */
export const prison: VisitFlow = {
  person: unitTypes.JIANYU.person,
  steps: ['选择单位', '选择服刑人员', '选择家属', '选择时间'],
  pages: {
    unit: 'pages/meetingPackage/video_meeting/select_unit',
    inmate: 'pages/meetingPackage/video_meeting/select_criminal',
    family: 'pages/meetingPackage/video_meeting/select_peo',
    time: 'pages/meetingPackage/video_meeting/select_time',
  },
  rules: { bar: '视讯电话预约须知', type: 'aiphone', isStrict: true },
  putsCallerFirst: true,
  locksCaller: true,
  mostFamily: 3,
  noFamily: '请选择会见家属',
  calendar: { countsPlaces: true, choosesByMonth: true },
  afterRefusal: { closesSheet: true, reloadsSlots: true },
  confirmation: { family: '预约家属', refused: '预约失败,请选择其他时间' },

  findUnits: (wish, service) => openedUnits('JIANYU', wish, { service }),
  admits,

  async findInmates(syoufk) {
    const { result } = await api.familyphone.get_family_info({ syoufk, type: 'phone' })
    return rowsOf(result?.rows) as InmateRow[]
  },
  findDebt,

  findSlots: (party) => findVisitDays(slotWish(party)),

  records: kinds.prison,

  resultOf(booking) {
    if (booking.payMode !== 'deposit') return ['pages/meetingPackage/video_meeting/success']
    if (booking.depositPayStatus !== 'N')
      return ['pages/meetingPackage/video_meeting/success', { type: 'deposit' }]
    // A list does not name the sum, for which the detail asks the unit.
    return booking.id && booking.depositAmount == null
      ? kinds.prison.detailOf(booking.id)
      : ['pages/meetingPackage/video_meeting/success-non-payment', { payment: booking }]
  },
}

/** The same from the list of all inmates that the family is registered for. */
export const quick: VisitFlow = {
  ...prison,
  steps: prison.steps.slice(1),
  pages: {
    ...prison.pages,
    inmate: 'pages/meetingPackage/video_meeting/meeting_apply',
    family: 'pages/meetingPackage/video_meeting/family_choose',
    time: 'pages/meetingPackage/video_meeting/time_choose',
  },
}
