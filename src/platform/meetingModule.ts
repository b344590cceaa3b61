import { type MeetingLogin, meetingModule, type VideoSide } from './vendors'

/** The query of the screen that shows the incoming call; `type` says which screen. */
export interface IncomingCall {
  type?: 'shejiao' | 'hotline' | ''
  home?: string
  duration?: string
  name?: string
  familyType?: string
  meetingType?: string
  title?: string
  recordId?: string
  detailAddress?: string
}

export interface CallEnd {
  type?: string
  meetingId?: string
  /** Empty when nobody had answered. */
  recordId?: string
}

interface MeetingCallbacks {
  loginSuccess: object
  logoutSuccess: object
  loginFail: object
  notifyCallIn: IncomingCall
  notifyCallHungup: CallEnd
  hangupCallSuccess: CallEnd
  /** "10": the account was signed in on another phone. */
  lineOff: { errorCode?: string }
  networkStatus: { msg?: 'yes' | 'no' }
}

const answers = new Map<string, (payload: object) => void>()

/** Carries the calls that ring: video phone, warden reception and roll call. */
export const MeetingModule = {
  init: () => meetingModule.init(),
  isLogin: async () => (await meetingModule.isLogin()).isLogin,

  /** One answer for each name: signing in again replaces it, so that no call end is handled twice. */
  registerCallback<Name extends keyof MeetingCallbacks>(
    name: Name,
    answer: (payload: MeetingCallbacks[Name]) => void,
  ) {
    const isFirst = !answers.has(name)
    answers.set(name, answer as (payload: object) => void)
    if (isFirst) void meetingModule.addListener(name, (payload) => answers.get(name)?.(asTexts(payload)))
  },

  /** Where the user is, shown to the other side of a call. */
  setAddress: (address: string) => meetingModule.setAddress({ address }),
  setFamilyId: (id: string) => meetingModule.setFamilyId({ id }),
  /** The outcome arrives through the callbacks. */
  login: (account: Partial<MeetingLogin>) => meetingModule.login(account),
  meetingLogout: () => meetingModule.meetingLogout(),

  /** For pages that show the module's own views of a call. */
  showVideo: (type: VideoSide, elementId: string) => meetingModule.showVideo({ type, elementId }),
  hideVideo: (elementId: string) => meetingModule.hideVideo({ elementId }),
  onMeetingEvent: (listener: (msg: unknown) => void) =>
    meetingModule.addListener('meetingEvent', ({ data }) => listener((data as { msg?: unknown })?.msg)),
}

const asTexts = (payload: object = {}) =>
  Object.fromEntries(Object.entries(payload).map(([name, value]) => [name, String(value ?? '')]))
