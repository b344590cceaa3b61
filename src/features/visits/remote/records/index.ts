export { type MeetingState, meetingStates, meetingsAt, type RemoteMeeting } from './remoteMeetings'
