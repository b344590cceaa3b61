import { clearNotices, pendingNotices, postNotice } from './notices'
import { followReports } from './reports'
import { createSignal } from './signal'
import { meetingPlugin } from './vendors'

interface MeetingPluginMessage {
  msg: string
  meetingId?: string
  meetingPwd?: string
  errorCode?: string
}
export type OnMeetingMessage = (message: MeetingPluginMessage) => void

export interface MeetingAccount {
  /** Address and port, joined by ":". */
  server: string
  username: string
  name: string
  devno: string
  password: string
}

export interface RingingCall {
  /** The name that the other side sees. */
  name: string
  home: string
  duration: string
  familyType: string
  meetingType: string
  title: string
  recordId: string
  detailAddress: string
}

/** A remote visit calls: the app opens the waiting room with these values. */
export const visitCalls = createSignal<{ meetingId: string; meetingPsw: string }>()

/** The visit's call is over, answered or not: the app leaves the waiting room. */
export const visitCallEnds = createSignal()

const ringing = '点击开始远程视频探视'
const missed = '您有一条未接来电'

const endings = ['notifyCallHungup', 'hangupCallSuccess', 'meetingStopped']

/** The plug-in may say nothing of a sign-in that it has already, and says nothing of a call that it has entered. */
const outOfPatience = () => new Promise<void>((end) => setTimeout(end, 20_000))

/**
 * Signs in to the meeting server of one institution. Ends when signed in or after a long silence, and fails when refused;
 * the messages go on for as long as the sign-in lasts.
 */
export function initMeeting(account: MeetingAccount, onMessage?: OnMeetingMessage): Promise<void> {
  return new Promise((resolve, reject) => {
    const hear = (raw: unknown) => {
      const message = readMessage(raw)
      if (!message) return
      onMessage?.(message)
      if (message.msg === 'loginSuccess') resolve()
      if (message.msg === 'notifyCallIn') ring(message)
      if (endings.includes(message.msg)) visitCallEnds.raise()
    }
    followReports(meetingPlugin.initMeeting, account, hear).catch(reject)
    void outOfPatience().then(resolve)
  })
}

function ring({ meetingId = '', meetingPwd = '' }: MeetingPluginMessage) {
  visitCalls.raise({ meetingId, meetingPsw: meetingPwd })
  // Everyone who holds the phone can read its notices: the password stays out of them.
  void postNotice(ringing, { type: 'meeting', meetingId, orderId: '' }, true)
}

/** After the end of a call that found the user in the waiting room: earlier calls were missed. */
export async function settleVisitNotices() {
  const pending = await pendingNotices([ringing, missed])
  await clearNotices()
  if (pending > 1) await postNotice(missed)
}

/** "fail" reports that the call cannot be entered, "appErrMessage" an error for the server. */
export const enterMeeting = (
  call: { callId: string; meetingId: string; meetingPwd: string; flag: string },
  onMessage: OnMeetingMessage,
) => enter('enterMeeting', call, onMessage, new Promise((end) => visitCallEnds.once(end)))

/** Answers a call of the video phone. */
export const enterMeeting2 = (call: Partial<RingingCall>, onMessage: OnMeetingMessage) =>
  enter('enterMeeting2', call, onMessage)

/** Answers a warden's reception call or a roll call. */
export const enterMeeting3 = (
  call: Partial<RingingCall> & { longitude: string; latitude: string },
  onMessage: OnMeetingMessage,
) => enter('enterMeeting3', call, onMessage)

/**
 * Ends when the call cannot be entered, is over, or should be seen by now: until then nobody should enter it again. What
 * fails after the end was no failure to enter.
 */
async function enter(
  kind: 'enterMeeting' | 'enterMeeting2' | 'enterMeeting3',
  call: object,
  onMessage: OnMeetingMessage,
  end?: Promise<void>,
) {
  await clearNotices()
  // The module may say "fail" and refuse the call as well: people hear of it once.
  const failing = new Promise<MeetingPluginMessage>((fail) => {
    const hear = (raw: unknown) => {
      const message = readMessage(raw)
      if (message?.msg === 'fail') fail(message)
      else if (message) onMessage(message)
    }
    followReports(meetingPlugin[kind], call, hear).catch(() => fail({ msg: 'fail' }))
  })
  const outcome = end ? Promise.race([failing, end]) : failing
  await Promise.race([outcome.then((failure) => failure && onMessage(failure)), outOfPatience()])
}

/** Refuses or ends a call. Ends in any case: nobody should be held on the screen of a dead call. */
export async function rejectCall(home: string) {
  await clearNotices()
  await meetingPlugin
    .rejectCall({ home })
    .catch((failure) => console.warn('The call was not refused', failure))
}

export const isLogin = async () => !!(await meetingPlugin.isLogin()).userId

function readMessage(raw: unknown): MeetingPluginMessage | undefined {
  try {
    const message = typeof raw === 'string' ? JSON.parse(raw) : raw
    return typeof message?.msg === 'string' ? message : undefined
  } catch {
    return undefined
  }
}
