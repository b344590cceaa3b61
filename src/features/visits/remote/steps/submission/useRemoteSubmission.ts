import { store } from '@/core/store'
import { tellExtra } from '@/features/visits/booking'
import { useSending } from '@/ui'
import { isRefused, outcomeOf } from '../../meetingOnce'
import { openMeeting, type RemoteMeeting } from '../../records/remoteMeetings'
import type { Meeting, Submission } from '../meetingFlow'
import { openBooking, tellSubmitted } from '../submitted/submittedMeeting'
import { type RemoteWish, remoteSending, remoteWish } from './sentRemoteMeeting'

/** The records, where an answer has named no meeting. */
function show({ reservationfk }: Partial<RemoteMeeting>, { unit }: RemoteWish) {
  if (reservationfk) return openMeeting(reservationfk, unit.url)
  store.search_longmeeting_url = unit
  return openBooking({ meetingType: 'ycService', to_url: unit.url })
}

const nameOf = ({ pername, start }: RemoteWish) => `${pername} ${start}`

export function useRemoteSubmission(meeting: Meeting, onNotMade: () => unknown): Submission {
  const { submit, findOut, busy, isUnclear } = useSending(remoteSending(meeting.server), {
    what: '预约',
    otherwise: '提交失败',
    describe: (made, sent) => `${nameOf(sent)}的远程会见${outcomeOf(made)}`,
    name: nameOf,
    show,
    onMade: (made) =>
      isRefused(made) ? onNotMade() : tellSubmitted({ meetingType: 'ycService', to_url: meeting.server }),
    onNotMade,
    onExtra: (extra, sent) => tellExtra(nameOf(sent), () => show(extra, sent)),
  })
  return { submit: (choice) => submit(remoteWish(meeting, choice)), findOut, busy, isUnclear }
}
