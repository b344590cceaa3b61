/*
 * Registers the inmate, family and time screens under the folders of three meeting flows, together
 * with the page shown after a booking. Screens and flows are both passed as functions that import
 * them, so listing the routes loads neither.
 */
import { forFamilies } from '@/core/pages'
import { showing } from '@/ui/screens/showing'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { MeetingFlow } from './meetingFlow'

const screens = {
  'select-criminal': showing<MeetingFlow>('flow', () => import('./MeetingInmatePage.vue')),
  'select-peo': showing<MeetingFlow>('flow', () => import('./MeetingFamilyPage.vue')),
  'select-time': showing<MeetingFlow>('flow', () => import('./MeetingTimePage.vue')),
}

/**
 * Each step name ends up behind the folder, as in `pages/meetingPackage/nowmeeting/select-time`,
 * and all three get the same `flow`.
 */
const stepsIn = (folder: string, flow: () => Promise<MeetingFlow>) =>
  Object.fromEntries(
    Object.entries(screens).map(([step, screen]) => [`pages/meetingPackage/${folder}/${step}`, screen(flow)]),
  )

export default forFamilies({
  ...stepsIn('longMeeting', async () => (await import('./remoteFlow')).remoteFlow),
  ...stepsIn('faceMeeting', async () => (await import('./stagedFlows')).atPrison),
  ...stepsIn('nowmeeting', async () => (await import('./stagedFlows')).atCentre),
  'pages/meetingPackage/handle-success/handle-success': vouchedPage(
    () => import('./submitted/SubmittedMeetingPage.vue'),
  ),
})
