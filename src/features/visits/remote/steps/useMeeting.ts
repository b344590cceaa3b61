/*
 * Hands what has been chosen for a meeting from one step's page to the next. The snapshot takes it
 * from the store, and openStep writes it back, with this step's choice laid over it, before the
 * next page opens. A staged flow carries its server in the page's query, the others in the store.
 */
import { onLoad, openPage, useIsVouched, useSnapshot, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { trustedServer } from '../unitServer'
import type { Meeting, MeetingFlow, Relative } from './meetingFlow'

/** The meeting as the steps before have left it. */
export function useMeeting({ folder, isStaged }: MeetingFlow) {
  const meeting = useSnapshot(
    (): Meeting => ({
      server: store.long_meeting_url,
      place: store.meetingUnit,
      inmate: store.meetingPerinfo,
      family: store.meetingFamily as Relative[],
    }),
  )
  let isTrusted = !isStaged || useIsVouched()
  onLoad(({ to_url = '' }) => {
    if (isStaged) meeting.server = to_url
  })

  /** Nothing is asked of a server, nor told to it, before this has come. */
  async function trusted() {
    // If this fails, isTrusted stays false and the server as it was, so the next call tries again.
    if (!isTrusted) meeting.server = await trustedServer(meeting.server)
    isTrusted = true
    return meeting
  }

  function openStep(step: 'select-peo' | 'select-time', chosen: Partial<Meeting>) {
    const { server, place, inmate, family } = { ...meeting, ...chosen }
    store.meetingUnit = place
    store.meetingPerinfo = inmate
    store.meetingFamily = [...family]
    if (isStaged) return openPage(`${folder}/${step}`, vouched({ to_url: server }))
    store.long_meeting_url = server
    return openPage(`${folder}/${step}`)
  }

  return { meeting, trusted, openStep }
}
