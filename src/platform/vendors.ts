import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'

/**
 * The makers' own modules. Each needs its native half in the phone projects, written to the interface given here;
 * in a browser a simulation takes its place. Whatever files they report lie in the app's own storage: to read or remove
 * others, Android may ask people for a permission first.
 */
export interface MeetingModuleHalf {
  init(): Promise<void>
  isLogin(): Promise<{ isLogin: boolean }>
  setAddress(options: { address: string }): Promise<void>
  setFamilyId(options: { id: string }): Promise<void>
  login(options: Partial<MeetingLogin>): Promise<void>
  meetingLogout(): Promise<void>
  /** Draws one side of a call over the element with this id, until that is taken back. */
  showVideo(options: { type: VideoSide; elementId: string }): Promise<void>
  hideVideo(options: { elementId: string }): Promise<void>
  addListener(
    name: string,
    listener: (payload: Record<string, unknown>) => void,
  ): Promise<PluginListenerHandle>
}

/** "speer" is the other side. */
export type VideoSide = 'speer' | 'self'

export interface MeetingLogin {
  server: string
  userID: string
  nickName: string
  authAccount: string
  authPswd: string
}

/**
 * Gets every message of a method, as long as the sign-in or the call lasts. Such a method has to be declared as one that
 * answers by callback (`RETURN_CALLBACK`, `CAPPluginReturnCallback`), or `report` is never called; and its call has to be
 * kept alive, or the first message is the last. A call that is rejected arrives here, too, as `refusal`, and nowhere else:
 * `followReports` makes a failure of it.
 */
export type Report = (message: unknown, refusal?: unknown) => void

export interface MeetingPluginHalf {
  initMeeting(account: object, report: Report): Promise<unknown>
  enterMeeting(call: object, report: Report): Promise<unknown>
  enterMeeting2(call: object, report: Report): Promise<unknown>
  enterMeeting3(call: object, report: Report): Promise<unknown>
  rejectCall(options: { home: string }): Promise<void>
  /** The id of the user who is signed in. */
  isLogin(): Promise<{ userId?: string }>
}

interface Answer {
  result?: unknown
}

export interface PayPluginHalf {
  aliPayFunction(options: { order: unknown }): Promise<Answer>
  cloudPay(options: { order: unknown }): Promise<Answer>
  weixinPay(options: { page: string }): Promise<Answer>
  /** Side "n" is the portrait side of an identity card, "y" its emblem side, "h" any other document. */
  TakePhonos(options: { mode: number; side: string }): Promise<Answer>
  checkFace(options: { path: string }): Promise<{ faceSize: number }>
}

export interface PayModuleHalf {
  init(): Promise<void>
  appPay(options: { kind: 'wx' | 'ali'; payload: unknown }): Promise<void>
  /** Writes a line into the app's native log. */
  saveLog(options: { text: string }): Promise<void>
}

/** A page of the web as it looks in a chat. */
export interface SharedPage {
  title?: string
  summary?: string
  href?: string
  imageUrl?: string
}

export interface WechatShare extends SharedPage {
  /** A chat, or the moments. */
  scene: 'WXSceneSession' | 'WXSenceTimeline'
  /** 0 a web page, 2 a picture, 5 a mini program's card. */
  type: 0 | 2 | 5
  /** Its `type` 0 is the released version; `webUrl` opens where WeChat is too old for it. */
  miniProgram?: { id: string; type: number; path: string; webUrl: string }
}

export interface WxModuleHalf {
  /** Fails when nothing was shared. */
  share(options: WechatShare): Promise<void>
  openWxMiniProgram(): Promise<void>
  /** Any mini program, in its released version. */
  launchMiniProgram(options: { id: string; path: string }): Promise<void>
  openOfficialAcountWxMiniProgram(options: { details: string; familyId: string }): Promise<void>
}

export interface QqModuleHalf {
  /** Fails when nothing was shared. */
  share(options: SharedPage): Promise<void>
}

export interface BindingPluginHalf {
  wechatBinding(): Promise<Answer>
  zfbBindingAutoCode(options: { url: string }): Promise<Answer>
}

export interface AppPluginHalf {
  initPushReceiver(options: object, report: Report): Promise<unknown>
  getPushRegistrationId(): Promise<{ id: string }>
  /** Opens the app's page in the store; iPhones only. */
  upgrade(): Promise<void>
}

export interface AnalysisHalf {
  checkOverlaysPermission(): Promise<{ granted: boolean }>
  startOverlaysPermission(): Promise<void>
  checkBatteryOptimization(): Promise<{ granted: boolean }>
  ignoreBatteryOptimization(): Promise<void>
}

/** Lengths and sizes, and the maker's own codes. */
type VideoCodes = Record<string, number | string | undefined>

/** Records a video in clips. Its camera lies beneath the page, which shows it by being clear. */
export interface RecorderViewHalf {
  initRecordConfig(options: VideoCodes): Promise<void>
  /** Milliseconds. */
  setMaxDuration(options: { duration: number }): Promise<void>
  /** Every event has a `type` and its `data`. */
  setRecordCallBack(options: object, report: Report): Promise<unknown>
  /** A browser draws into the element with this id. */
  startPreview(options: { elementId: string }): Promise<void>
  stopPreview(): Promise<void>
  /** A clip, whose end is reported once it is stopped. */
  startRecording(): Promise<void>
  stopRecording(): Promise<void>
  deleteLastPart(): Promise<void>
  /** Joins the clips into one file, and reports its path. */
  finishRecording(): Promise<void>
  /** Drops the clips. */
  cancelRecording(): Promise<void>
  setLight(options: { light: 'torch' | 'off' }): Promise<void>
  switchCamera(): Promise<void>
  setBeautyStatus(options: { on: boolean }): Promise<void>
  /** From 0 to 100. */
  setBeautyLevel(options: { level: number }): Promise<void>
  /** The module brings a folder for each filter. */
  applyFilter(options: { folder: string }): Promise<void>
  removeFilter(): Promise<void>
}

export interface ShortVideosHalf {
  /** Opens the crop editor on `filePath`, or else on a video that people pick from the album. */
  startCrop(options: VideoCodes, report: Report): Promise<unknown>
}

/**
 * The camera of the roll call counts faces, takes a photo, and films with sound. It lies beneath the page, which shows it
 * by being clear.
 */
export interface MyCameraHalf {
  /** Lies behind the element with this id until `close`. `onCamera` gets every message, named by its `msg`. */
  open(
    options: { cameraWidth: string; cameraHeight: string; elementId: string },
    onCamera: Report,
  ): Promise<unknown>
  /** Also breaks off what is being filmed. */
  close(): Promise<void>
  /** iPhones only: the files that it writes. Other phones choose them. */
  setPath(options: { photoPath: string; videoPath: string }): Promise<void>
  takePhoto(): Promise<void>
  startRecorder(): Promise<void>
  stopRecorder(): Promise<void>
  /** iPhones only: makes the video's file of what was filmed. */
  finishRecord(): Promise<void>
  /** How loud it is now. */
  getDecibels(): Promise<{ decibels: number }>
}

const meeting = () => import('./simulated/meeting')
const payment = () => import('./simulated/payment')
const phone = () => import('./simulated/phone')
const recorder = () => import('./simulated/recorder')

export const meetingModule = registerPlugin<MeetingModuleHalf>('MeetingModule', {
  web: () => meeting().then((simulated) => simulated.meetingModule),
})
export const meetingPlugin = registerPlugin<MeetingPluginHalf>('MeetingPlugin', {
  web: () => meeting().then((simulated) => simulated.meetingPlugin),
})
export const payPlugin = registerPlugin<PayPluginHalf>('PayPlugin', {
  web: () => payment().then((simulated) => simulated.payPlugin),
})
export const payModule = registerPlugin<PayModuleHalf>('PayModule', {
  web: () => payment().then((simulated) => simulated.payModule),
})
export const wxModule = registerPlugin<WxModuleHalf>('WxModule', {
  web: () => payment().then((simulated) => simulated.wxModule),
})
export const qqModule = registerPlugin<QqModuleHalf>('QqModule', {
  web: () => payment().then((simulated) => simulated.qqModule),
})
export const bindingPlugin = registerPlugin<BindingPluginHalf>('BindingPlugin', {
  web: () => payment().then((simulated) => simulated.bindingPlugin),
})
export const appPlugin = registerPlugin<AppPluginHalf>('AppPlugin', {
  web: () => phone().then((simulated) => simulated.appPlugin),
})
export const analysis = registerPlugin<AnalysisHalf>('Analysis', {
  web: () => phone().then((simulated) => simulated.analysis),
})
export const recorderView = registerPlugin<RecorderViewHalf>('asv_recorder_view', {
  web: () => recorder().then((simulated) => simulated.recorderView),
})
export const shortVideos = registerPlugin<ShortVideosHalf>('ASV-Snap', {
  web: () => recorder().then((simulated) => simulated.shortVideos),
})
export const myCamera = registerPlugin<MyCameraHalf>('myCamera', {
  web: () => import('./simulated/rollCallCamera').then((simulated) => simulated.myCamera),
})
