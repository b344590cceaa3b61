/*
 * Checks where phone and visits lead for linked families and for those with applications in
 * various states.
 */
import { expect, it } from 'vitest'
import { callPlaces } from './callPlaces'
import { portals } from './portals'

const menu = ['pages/meetingPackage/video_meeting/video_menu']
const opening = 'pages/aiphone/aiphone'
const openingVisits = [opening, { title: '开通视讯电话', meetingType: 2, codeType: 2 }]

// One "W" or "Y" among the states is enough to open the visits. An empty list acts like one with
// only refused applications: visits lead to the opening page, with its query.
it.each([
  ['a linked unit', true, [], ['pages/aiphone/open_aiphone'], menu],
  ['an application under review', false, ['N', 'W'], [opening], menu],
  ['an accepted application', false, ['Y'], [opening], menu],
  ['only refused and cancelled ones', false, ['N', 'Q', 'O'], [opening], openingVisits],
  ['nothing', false, [], [opening], openingVisits],
])('with %s leads to the right pages', (_, isLinked, applications, phone, visits) => {
  expect(callPlaces(portals.prison.calls!, isLinked, applications)).toEqual({ phone, visits })
})
