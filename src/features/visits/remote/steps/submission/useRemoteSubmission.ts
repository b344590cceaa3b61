import { store } from '@/core/store'
import { tellExtra } from '@/features/visits/booking'
import { useSending } from '@/ui'
import type { Meeting, Submission } from '../meetingFlow'
import { openBooking, tellSubmitted } from '../submitted/submittedMeeting'
import { type RemoteWish, remoteWish, sentRemoteMeeting } from './sentRemoteMeeting'

function showRecords({ unit }: RemoteWish) {
  store.search_longmeeting_url = unit
  return openBooking({ meetingType: 'ycService', to_url: unit.url })
}

const nameOf = ({ pername, start }: RemoteWish) => `${pername} ${start}`

export function useRemoteSubmission(meeting: Meeting, onNotMade: () => unknown): Submission {
  const { submit, findOut, busy, isUnclear } = useSending(sentRemoteMeeting, {
    what: '预约',
    otherwise: '提交失败',
    describe: (_, sent) => `${nameOf(sent)}的远程会见已提交成功`,
    name: nameOf,
    show: (_, sent) => showRecords(sent),
    onMade: () => tellSubmitted({ meetingType: 'ycService', to_url: meeting.server }),
    onNotMade,
    onExtra: (_, sent) => tellExtra(nameOf(sent), () => showRecords(sent)),
  })
  return { submit: (choice) => submit(remoteWish(meeting, choice)), findOut, busy, isUnclear }
}
