import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { shallowReactive } from 'vue'
import type { WebMeetingSdk, WebVideo } from '@/platform/webMeeting'
import poster from '@/ui/art/family.svg'

export interface Member {
  userID: string
  nickName: string
  isOwn: boolean
  video: WebVideo
}

interface Surroundings {
  /** A line that passes. */
  tip(text: string): void
  /** Answers whether the money is used up. */
  deductMinute(): Promise<boolean>
}

const storage = { user: 'CR_M_MeetingDemo_UserInfo', room: 'CRMeeting_meetingID' }
const tokenExpired = 18
const noMicrophone = 1
const mostRetries = 10
const waits = { beforeRecovery: 5000, betweenRetries: 2000, beforeMedia: 1000 }

const signInErrors: Record<number, string> = {
  7: '用户名或密码错误！',
  18: 'Token已过期！',
  20: '鉴权app不存在！',
  21: 'Token鉴权失败！',
  22: '此app非Token鉴权！',
  202: '登录服务器异常！',
  204: 'socket连接失败！',
}
const entryErrors: Record<number, string> = {
  205: '没有可用服务器',
  800: '房间不存在或已结束',
  802: '服务器授权到期或超出并发数！',
}

function ownIdentity(): { userID: string; nickName: string } {
  const nickName = '视频会议APP'
  return (
    JSON.parse(sessionStorage.getItem(storage.user) ?? 'null') ?? { userID: `user_${nickName}`, nickName }
  )
}

/** One call, from the answer to its end. */
export function createWebCall(
  sdk: WebMeetingSdk,
  query: URLSearchParams,
  { tip, deductMinute }: Surroundings,
) {
  const room = query.get('home') ?? ''
  const digest = bytesToHex(md5(utf8ToBytes(query.get('authPswd') ?? '')))
  const { userID, nickName } = ownIdentity()
  const state = shallowReactive({
    /** "recovering": the line or the room has dropped, and that time is not paid for. */
    is: 'ringing' as 'ringing' | 'connecting' | 'talking' | 'recovering' | 'over',
    seconds: 0,
    members: [] as Member[],
    /** Why it is over, or why the answer has led nowhere. */
    message: '',
  })
  let isSignedIn = false
  let isInRoom = false
  /** There is one chain of retries, for the line and the room alike. */
  let retries = 0
  let retry: ReturnType<typeof setTimeout> | undefined
  let clock: ReturnType<typeof setInterval> | undefined

  function end(message = '') {
    if (state.is === 'over') return
    clearTimeout(retry)
    clearInterval(clock)
    Object.assign(state, { is: 'over', members: [], message })
    signOut()
  }

  function signOut() {
    sdk.CRVideo_Logout()
    sdk.CRVideo_Uninit()
  }

  const ringAgain = (message: string) => Object.assign(state, { is: 'ringing', message })
  const login = (cookie?: string) =>
    sdk.CRVideo_Login(query.get('authAcnt') ?? '', digest, nickName, userID, '', cookie)
  const enter = (cookie?: string) => sdk.CRVideo_EnterMeeting(room, '', userID, nickName, cookie)

  function tryAgain(name: 'reLogin' | 'reEnter', wait: number, givingUp: string) {
    if (retries > mostRetries) return end(givingUp)
    state.is = 'recovering'
    clearTimeout(retry)
    retry = setTimeout(() => {
      if (name === 'reLogin') tip('重新登录...')
      const attempt = name === 'reLogin' ? login : enter
      attempt(`${name}_${++retries}`)
    }, wait)
  }
  const loginAgain = (wait: number) => tryAgain('reLogin', wait, '网络错误，多次尝试重新登录失败！您已掉线！')
  /** A new sign-in goes first, and enters by itself. */
  const enterAgain = (wait: number, why = '') =>
    isSignedIn && tryAgain('reEnter', wait, `从会议中掉线，多次尝试重新进入失败！${why}`)

  async function tick() {
    if (state.is !== 'talking') return
    state.seconds++
    if (state.seconds % 60 === 0 && (await deductMinute())) end('账户余额不足')
  }

  function talk() {
    retries = 0
    state.is = 'talking'
    clock ??= setInterval(tick, 1000)
  }

  function memberOf(id: string): Member {
    const video = sdk.CRVideo_CreatVideoObj({ poster, objectFit: 'cover' })
    video.setVideo(id)
    return { userID: id, nickName: sdk.CRVideo_GetMemberNickName(id) || id, isOwn: id === userID, video }
  }

  function openMedia() {
    if (state.is === 'over') return
    sdk.CRVideo_OpenMic(userID)
    sdk.CRVideo_OpenVideo(userID)
    if (sdk.CRVideo_GetAudioStatus(userID) === noMicrophone) tip('没有可打开的音频设备')
  }

  /** What the library still reports after the end starts nothing anew. */
  const live =
    <Values extends unknown[]>(listener: (...values: Values) => unknown) =>
    (...values: Values) =>
      void (state.is !== 'over' && listener(...values))

  signOut()
  sdk.listen({
    CRVideo_LoginSuccess: live(() => {
      isSignedIn = true
      sessionStorage.setItem(storage.user, JSON.stringify({ userID, nickName }))
      if (isInRoom) talk()
      else enter()
    }),
    CRVideo_LoginFail: live((code: number) => {
      if (state.is === 'recovering') return loginAgain(waits.betweenRetries)
      isSignedIn = false
      ringAgain(`登录服务器失败，请稍后再试: ${signInErrors[code] ?? code}`)
    }),
    CRVideo_EnterMeetingRslt: live((code: number) => {
      const why = entryErrors[code] ?? '请稍后再试！'
      if (code)
        return state.is === 'recovering'
          ? enterAgain(waits.betweenRetries, why)
          : ringAgain(`进入房间失败！${why}`)
      isInRoom = true
      sessionStorage.setItem(storage.room, room)
      state.members = sdk.CRVideo_GetAllMembers().map((member) => memberOf(member.userID))
      talk()
      setTimeout(openMedia, waits.beforeMedia)
    }),
    CRVideo_UserEnterMeeting: live((id: string) => {
      const member = memberOf(id)
      state.members = [...state.members.filter((other) => other.userID !== id), member]
      if (!member.isOwn) tip(`${member.nickName} 进入房间 ...`)
    }),
    CRVideo_UserLeftMeeting: () => end('对面挂断了电话'),
    CRVideo_NotifyMeetEnded: () => end('当前房间已被关闭！\n请重新创建房间或进入其它正在进行中的房间。'),
    CRVideo_LineOff: live((code: number) => {
      if (code === tokenExpired) return end('Token过期，已从系统中断开！')
      isSignedIn = false
      loginAgain(waits.beforeRecovery)
    }),
    CRVideo_MeetingDropped: live((code: number) => {
      if (code === tokenExpired) return end('Token过期，强制退出房间！')
      if (isInRoom) enterAgain(waits.beforeRecovery)
      isInRoom = false
    }),
  })

  async function answer() {
    if (state.is !== 'ringing') return
    Object.assign(state, { is: 'connecting', message: '' })
    if (isSignedIn) return enter()
    const signIn = live(() => {
      sdk.CRVideo_SetServerAddr((query.get('serverList') ?? '').replace('https://', ''))
      login()
    })
    const giveUp = live((code: unknown) => ringAgain(`SDK初始化失败：${code}`))
    await sdk.CRVideo_Init({ videoSendBW: 1600, MSProtocol: 2, isCallSer: false }).then(signIn, giveUp)
  }

  return { state, answer, end }
}
