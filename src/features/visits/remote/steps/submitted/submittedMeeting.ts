import { openPage, type Query, relaunch, vouched } from '@/core/pages'

/** What the page after a booking knows of it. */
export interface SubmittedMeeting extends Query {
  meetingType: keyof typeof findings
  id?: string
  /** The server of the unit that has it. */
  to_url?: string
}

type Booked = Omit<SubmittedMeeting, 'meetingType'>
const openVisit = ({ id, to_url }: Booked, meeting_type: 1 | 3) =>
  openPage('pages/record/detail', { id, meeting_type, to_url })

/** Where each kind of booking is found. */
const findings = {
  ycService: ({ to_url }: Booked) => openPage('pages/meetingPackage/longMeeting/long_record', { to_url }),
  lsYcService: () => openPage('pages/meetingPackage/long_meeting_ls/record'),
  xcService: (booked: Booked) => openVisit(booked, 1),
  jdXcService: (booked: Booked) => openVisit(booked, 3),
}

export const openBooking = ({ meetingType, ...booked }: SubmittedMeeting) => findings[meetingType](booked)

/** Alone, since nobody should come back to the way to a booking that is made. */
export const tellSubmitted = (booking: SubmittedMeeting) =>
  relaunch('pages/meetingPackage/handle-success/handle-success', vouched(booking))
