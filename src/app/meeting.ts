import { watch } from 'vue'
import { showToast } from '@/core/notices'
import {
  closePages,
  isAfterCall,
  isRingingScreen,
  openPage,
  type Route,
  relaunchHome,
  supersede,
  topRoute,
} from '@/core/pages'
import { askServer, isRefusal, olderTable, unrefused } from '@/core/server'
import { globalData, store } from '@/core/store'
import { checkStoredCredentials } from '@/features/account'
import { onForeground } from '@/platform/foreground'
import { type CallEnd, type IncomingCall, MeetingModule } from '@/platform/meetingModule'
import { postNotice } from '@/platform/notices'
import { announce } from '@/ui'
import { letOtherPhoneRegister } from './pushAddress'

const afterReturn = 3500
const afterFailure = 20_000
const signedInElsewhere = '10'
const usedElsewhere = '账号在其他移动设备登录'

const callScreens: Record<string, Route> = {
  shejiao: 'pages/video/index/index_shejiao',
  hotline: 'pages/video/index/index_hotline',
}
const endScreens: Record<string, Route> = {
  shejiao: 'pages/video/pay/hangup_shejiao',
  hotline: 'pages/video/pay/hangup_hotline',
}

let timer = 0
/** Counts the attempts, since one that hangs may end long after the next. */
let attempts = 0
/** Wrong passwords lock the account: a row of refusals asks about the stored one once. */
let hasAsked = false
/** Whose sign-in the module holds; unknown after a start of the app. */
let signedInPhone = store.familyinfo.phone
/** The module stays signed in without a network, and yet no call rings. */
let isOffline = false
let lastRoom: string | undefined

/** Keeps the meeting module signed in, so that visits ring. */
export function keepMeetingSignedIn() {
  registerCallbacks()
  onForeground(() => signInLater(afterReturn))
  watch(
    [() => store.familyinfo.phone, () => store.pwd],
    ([phone]) => {
      hasAsked = false
      attempts++
      if (phone) void signIn()
    },
    { immediate: true },
  )
  watch(
    () => store.areCredentialsOld,
    (areOld) => areOld && void askToSignInAgain(),
    { immediate: true },
  )
}

/** Home's card goes on saying it. */
async function askToSignInAgain() {
  if (topRoute()?.startsWith('pages/login/')) return
  const msg = '您的密码或手机号可能已变更，请重新登录，否则将无法接听视讯来电'
  const isWilling = await announce({
    title: '登录已失效',
    msg,
    cancelLabel: '稍后',
    successLabel: '重新登录',
  })
  if (isWilling) await openPage('pages/login/login', { type: 'back' })
}

function signInLater(wait: number) {
  window.clearTimeout(timer)
  timer = window.setTimeout(() => store.familyinfo.phone && void signIn(), wait)
}

interface MeetingServer {
  serverList: string
  authAcnt: string
  authPswd: string
}

async function signIn() {
  window.clearTimeout(timer)
  const own = ++attempts
  try {
    await MeetingModule.init()
    const { phone = '', id = '' } = store.familyinfo
    if (await MeetingModule.isLogin()) {
      if (phone === signedInPhone) {
        // A later attempt may have failed beside the one that has worked.
        if (own === attempts && !isOffline) store.ywlogin = 'yes'
        return
      }
      await MeetingModule.meetingLogout()
    }
    signedInPhone = phone
    store.ywlogin = 'ing'
    const service = { by: 'http2', method: 'GET' } as const
    const reply = await askServer<MeetingServer>(olderTable.getCloudroomInfor, {}, service)
    const { result } = unrefused(reply)
    if (own !== attempts) return
    hasAsked = store.areCredentialsOld = false
    await MeetingModule.setAddress(globalData.cityName)
    await MeetingModule.setFamilyId(id)
    const user = `family_${phone}`
    await MeetingModule.login({
      server: result.serverList.replace('https://', ''),
      userID: user,
      nickName: user,
      authAccount: result.authAcnt,
      authPswd: result.authPswd,
    })
  } catch (failure) {
    if (own !== attempts) return
    store.ywlogin = 'no'
    signInLater(afterFailure)
    if (hasAsked || !isRefusal(failure)) return
    hasAsked = true
    void checkStoredCredentials()
  }
}

const setSignIn = (state: typeof store.ywlogin) => {
  store.ywlogin = state
}

function registerCallbacks() {
  MeetingModule.registerCallback('loginSuccess', () => setSignIn('yes'))
  MeetingModule.registerCallback('logoutSuccess', () => setSignIn('no'))
  MeetingModule.registerCallback('loginFail', () => setSignIn('no'))
  MeetingModule.registerCallback('notifyCallIn', ring)
  MeetingModule.registerCallback('notifyCallHungup', callEnded)
  MeetingModule.registerCallback('hangupCallSuccess', callEnded)
  MeetingModule.registerCallback('lineOff', ({ errorCode }) => void lineOff(errorCode))
  MeetingModule.registerCallback('networkStatus', async ({ msg }) => {
    isOffline = msg !== 'yes'
    if (isOffline) store.ywlogin = 'no'
    else store.ywlogin = (await MeetingModule.isLogin()) ? 'yes' : 'ing'
  })
}

function ring({ type = '', ...call }: IncomingCall) {
  void MeetingModule.setAddress(globalData.cityName)
  // Told twice of one call: its first screen would refuse it as it gave way to the second.
  if (call.home === lastRoom && isRingingScreen(topRoute())) return
  lastRoom = call.home
  void supersede(isRingingScreen, callScreens[type] ?? 'pages/video/index/index', { ...call })
}

const isOfCall = (route: Route) => isRingingScreen(route) || isAfterCall(route)

function callEnded({ type = '', meetingId, recordId }: CallEnd) {
  // Whoever has been signed out meanwhile is told nothing of the call.
  if (!recordId || !store.familyinfo.id) return closePages(isRingingScreen)
  return supersede(isOfCall, endScreens[type] ?? 'pages/video/pay/hangup', { meetingId, recordId })
}

async function lineOff(errorCode?: string) {
  store.ywlogin = 'no'
  if (errorCode !== signedInElsewhere) return
  // Whatever the module still holds, the next sign-in starts anew.
  signedInPhone = ''
  letOtherPhoneRegister()
  store.resetState({ isByOtherPhone: true })
  await relaunchHome()
  // Twice, since many phones show no notices.
  showToast(usedElsewhere, { duration: 5000 })
  await postNotice(usedElsewhere, 'login')
}
