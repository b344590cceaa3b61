/*
 * Fits the meeting being booked to the shared sending of useMeetingSending: prepare and submit
 * each build a new wish from the meeting and the choice, and the callbacks say which page follows.
 * The sending takes meeting.server as soon as useRemoteSubmission is called, so it has to be set
 * by then.
 */
import { store } from '@/core/store'
import { openMeeting, type RemoteMeeting } from '../../records/remoteMeetings'
import { useMeetingSending } from '../../useMeetingSending'
import type { Meeting, Submission } from '../meetingFlow'
import { openBooking, tellSubmitted } from '../submitted/submittedMeeting'
import { type RemoteWish, remoteSending, remoteWish } from './sentRemoteMeeting'

/** The records, where an answer has named no meeting. */
function show({ reservationfk }: Partial<RemoteMeeting>, { unit }: RemoteWish) {
  if (reservationfk) return openMeeting(reservationfk, unit.url)
  // Set before the page opens, since openBooking hands on only the url for this kind of meeting.
  store.search_longmeeting_url = unit
  return openBooking({ meetingType: 'ycService', to_url: unit.url })
}

export function useRemoteSubmission(meeting: Meeting, onNotMade: () => unknown): Submission {
  const { prepare, submit, findOut, busy, isUnclear } = useMeetingSending(remoteSending(meeting.server), {
    kind: '远程会见',
    name: ({ pername, start }) => `${pername} ${start}`,
    show,
    onMade: () => tellSubmitted({ meetingType: 'ycService', to_url: meeting.server }),
    onNotMade,
  })
  return {
    prepare: (choice) => prepare(remoteWish(meeting, choice)),
    submit: (choice) => submit(remoteWish(meeting, choice)),
    findOut,
    busy,
    isUnclear,
  }
}
