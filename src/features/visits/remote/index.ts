export { isRefused, meetingOnce, outcomeOf } from './meetingOnce'
export { default as MeetingRow } from './records/MeetingRow.vue'
export { default as MeetingStateLabel } from './records/MeetingStateLabel.vue'
export { type MeetingState, meetingStates } from './records/remoteMeetings'
