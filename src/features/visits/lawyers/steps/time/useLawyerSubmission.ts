/*
 * Joins the last step of a lawyer's booking: the offered times, the summary to confirm and the
 * sending. The booking of the earlier steps and the current choice of time are turned into a wish,
 * which is prepared when the confirmation opens and built again when it is submitted. The outcome
 * leads to the success page, or back to renewed times.
 */
import { computed, ref, watch } from 'vue'
import { onLoad, openPage, relaunch, vouched } from '@/core/pages'
import { endpointTable } from '@/core/server'
import type { LegalVisitor } from '@/core/store'
import {
  type ConfirmedSection,
  type OfferedDays,
  personSections,
  readOfferedDays,
  renewTimes,
  useVisitTime,
} from '@/features/visits/booking'
import { useMeetingSending } from '@/features/visits/remote'
import { askPrison } from '../../askPrison'
import { type LawyerMeeting, openLawyerMeeting } from '../../records/lawyerMeetings'
import { useLawyerBooking } from '../lawyerBooking'
import { type LawyerMeetingWish, lawyerSending, timeOf } from './sentLawyerMeeting'

/**
 * Used twice in the application: as the relation of the first person and as `lxtype`.
 */
const relation = '律师'

/** The records, where an answer has named no meeting. */
const show = (made: Partial<LawyerMeeting>, { application }: LawyerMeetingWish) =>
  made.id
    ? openLawyerMeeting(made, application.syoufk)
    : openPage('pages/meetingPackage/long_meeting_ls/record')

/** The last step: a time, all of it to be read once more, and the application, which is sent once. */
export function useLawyerSubmission() {
  // Read once at setup, so the earlier steps must have filled the booking by then.
  const { prison, inmate, place, lawyer, companions } = useLawyerBooking()
  const { syoufk } = prison
  const people = [lawyer, ...companions]

  const time = useVisitTime(
    async () => {
      // The days depend on the inmate's unit and the meeting place, while `syoufk` of the chosen
      // prison says whom to ask.
      const wish = { perSyouId: inmate.syoufk, famSyouId: place.id, familyinfos: null }
      return readOfferedDays(await askPrison<OfferedDays>(syoufk, endpointTable.get_mtime_ls, wish))
    },
    { keepsSlot: true },
  )
  const { choice, offer } = time

  // A function, so that date and slot are read when it is called. The lawyer must stay first in
  // `people`, as only index 0 gets the relation. Files are taken out of the persons and sent as
  // one flat list of names.
  const application = () => ({
    familyList: people.map(({ files: _, ...person }, at) => (at ? person : { ...person, relation })),
    files: people.flatMap(({ files = [] }) => files.map(({ filename }) => ({ filename, load: false }))),
    ordername: lawyer.name,
    orderphone: lawyer.phone,
    ordercardno: lawyer.cardno,
    perinfofk: inmate.id,
    persyoufk: inmate.syoufk,
    famsyoufk: place.id,
    year: choice.value.date,
    time: choice.value.slot,
    type: 'APP',
    lx: 'sfxzyy',
    lxtype: relation,
    syoufk,
  })

  const isConfirming = ref(false)
  const { prepare, submit, findOut, busy, isUnclear } = useMeetingSending(lawyerSending(syoufk ?? ''), {
    kind: '律师会见',
    // Built from what was sent, not from the present choice, which may have changed since.
    name: (sent) => `${sent.inmate} ${timeOf(sent)}`,
    show,
    onMade: () => relaunch('pages/meetingPackage/long_meeting_ls/handle-success', vouched()),
    // The times may be out of date by now, so the confirmation's flag and the reload of the offer
    // are handed over together.
    onNotMade: () => renewTimes(isConfirming, offer.retry),
  })
  // While an earlier application is still unclear, no times are loaded.
  onLoad(() => !isUnclear.value && offer.load())
  const wish = () => ({ application: application(), inmate: inmate.name ?? '', place: place.name ?? '' })
  // Only opening prepares the wish; closing does nothing.
  watch(isConfirming, (isOpen) => isOpen && prepare(wish()))

  const linesOf = ({ name, cardno }: Partial<LegalVisitor>): ConfirmedSection['lines'] => [
    ['姓　　名', name],
    ['证件号码', cardno],
  ]
  // Computed, so the summary follows the choice: a date of 2025-03-07 and a slot of 09:00-09:30
  // read "2025-03-07 09:00-09:30".
  const sections = computed((): ConfirmedSection[] => [
    {
      title: '律师会见预约',
      lines: [
        ['服刑人员', inmate.name],
        ['会见单位', place.name],
        ['预约时间', `${choice.value.date} ${choice.value.slot}`],
      ],
    },
    ...personSections('预约人员', [lawyer], linesOf),
    ...personSections('同行人员', companions, linesOf),
  ])

  return { time, sections, isConfirming, isUnclear, busy, send: () => submit(wish()), findOut }
}
