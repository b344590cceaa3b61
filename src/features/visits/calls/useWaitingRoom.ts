import { showToast } from '@/core/notices'
import { goBack, isWaitingRoom, onLoad, onUnload, topRoute } from '@/core/pages'
import { endpointTable, http, messageOf } from '@/core/server'
import { pause, useAction } from '@/core/use'
import {
  enterMeeting,
  initMeeting,
  isLogin,
  type OnMeetingMessage,
  rejectCall,
} from '@/platform/meetingPlugin'

/** The visit rings already: a sign-in that never ends must not keep people out of it. */
const patience = 5000

/** A remote visit has no id of its own: the plugin knows which one rings. */
const callId = ''

/** The booking's page signs in with the unit's account; without one the plugin goes by what it remembers. */
const noAccount = { server: '', username: '', name: '', devno: '', password: '' }

async function signIn() {
  const isSignedIn = await isLogin().catch((failure) =>
    showToast(`请求失败：${messageOf(failure, String(failure))}`),
  )
  // Whether it was refused for good shows when the visit is entered.
  if (!isSignedIn) await initMeeting(noAccount).catch(() => {})
}

function reportError(confid?: string, err?: string) {
  const json = { data: { filter: { confid, err } } }
  http(endpointTable.appErrMessage, { json }).catch((failure) =>
    console.warn('The error of a visit was not reported', failure),
  )
}

/** The remote visit of the page's query. */
export function useWaitingRoom() {
  const visit = { callId, meetingId: '', meetingPwd: '', flag: '1' }
  let signedIn: Promise<unknown> = Promise.resolve()
  let isAnswered = false
  let isClosed = false

  onLoad(({ meetingId = '', meetingPsw = '' }) => {
    Object.assign(visit, { meetingId, meetingPwd: meetingPsw })
    signedIn = Promise.race([signIn(), pause(patience)])
  })
  onUnload(() => {
    isClosed = true
    // A room that gives way to another would refuse the new call.
    if (!isAnswered && !isWaitingRoom(topRoute())) void rejectCall(callId)
  })

  const onMessage: OnMeetingMessage = ({ msg, meetingId, errorCode }) => {
    if (msg === 'appErrMessage') reportError(meetingId, errorCode)
    if (msg !== 'fail' || isClosed) return
    isAnswered = false
    showToast('进入视频探视失败')
  }

  const { run: enter, busy: isEntering } = useAction(async () => {
    await signedIn
    if (isClosed) return
    isAnswered = true
    await enterMeeting(visit, onMessage)
  })

  function cancel() {
    isAnswered = false
    return goBack()
  }

  return { isEntering, enter, cancel }
}
