import { onLoad, openPage, useIsVouched, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { trustedServer } from '../unitServer'
import type { Meeting, MeetingFlow, Relative } from './flow'

/**
 * The meeting as the steps before have left it. Another one that is begun on top of it writes the same fields of the
 * store, so a step also hands on what was `chosen`: after a reload it finds its own again.
 */
export function useMeeting({ folder, isStaged }: MeetingFlow) {
  const meeting: Meeting = {
    server: store.long_meeting_url,
    place: store.meetingUnit,
    inmate: store.meetingPerinfo,
    family: store.meetingFamily as Relative[],
  }
  const isVouched = useIsVouched()
  let isTrusted = isVouched || !isStaged
  onLoad<{ to_url?: string; chosen?: Partial<Meeting> }>(({ to_url = '', chosen }) => {
    if (isVouched) Object.assign(meeting, chosen)
    if (isVouched || isStaged) meeting.server = to_url
  })

  /** Nothing is asked of a server, nor told to it, before this has come. */
  async function trusted() {
    if (!isTrusted) meeting.server = await trustedServer(meeting.server)
    isTrusted = true
    return meeting
  }

  function openStep(step: 'select-peo' | 'select-time', chosen: Partial<Meeting>) {
    const { server, ...own } = { ...meeting, ...chosen }
    if (!isStaged) store.long_meeting_url = server
    store.meetingUnit = own.place
    store.meetingPerinfo = own.inmate
    store.meetingFamily = [...own.family]
    return openPage(`${folder}/${step}`, vouched({ to_url: server, chosen: own }))
  }

  return { meeting, trusted, openStep }
}
