import { onPhone } from './device'

/** A member's picture. */
export interface WebVideo {
  handler(): HTMLElement
  setVideo(userID: string): void
}

/** What the library reports, each with its values. A cookie comes back as it was given. */
interface WebMeetingNews {
  CRVideo_LoginSuccess: [userID: string, cookie?: string]
  CRVideo_LoginFail: [code: number, cookie?: string]
  /** Code 0 is success. */
  CRVideo_EnterMeetingRslt: [code: number, cookie?: string]
  CRVideo_UserEnterMeeting: [userID: string]
  CRVideo_UserLeftMeeting: [userID: string]
  CRVideo_NotifyMeetEnded: []
  CRVideo_LineOff: [code: number]
  CRVideo_MeetingDropped: [code: number]
}

export type WebMeetingListeners = {
  [Name in keyof WebMeetingNews]: (...values: WebMeetingNews[Name]) => void
}

/** The meeting maker's library for calls within a web page. On phones it is expected as `window.webMeetingSdk`. */
export interface WebMeetingSdk {
  listen(listeners: WebMeetingListeners): void
  /** Fails with an error's code. */
  CRVideo_Init(options: { videoSendBW: number; MSProtocol: number; isCallSer: boolean }): Promise<void>
  CRVideo_SetServerAddr(address: string): void
  CRVideo_Login(
    account: string,
    digest: string,
    nickName: string,
    userID: string,
    password: string,
    cookie?: string,
  ): void
  CRVideo_EnterMeeting(
    room: string,
    password: string,
    userID: string,
    nickName: string,
    cookie?: string,
  ): void
  CRVideo_GetAllMembers(): { userID: string }[]
  CRVideo_GetMemberNickName(userID: string): string
  CRVideo_CreatVideoObj(options: { poster: string; objectFit: 'cover' }): WebVideo
  CRVideo_OpenMic(userID: string): void
  CRVideo_OpenVideo(userID: string): void
  /** 1: there is no microphone. */
  CRVideo_GetAudioStatus(userID: string): number
  CRVideo_Logout(): void
  CRVideo_Uninit(): void
}

/** Nothing on a phone that lacks it. */
export const loadWebMeetingSdk = async (): Promise<WebMeetingSdk | undefined> =>
  onPhone
    ? (window as { webMeetingSdk?: WebMeetingSdk }).webMeetingSdk
    : (await import('./simulated/webMeeting')).webMeetingSdk
