/*
 * Simulates a meeting service with one other member and no network. Login and entering a room
 * answer later through the listeners given to listen, handing back the caller's cookie. Login also
 * keeps the own id, by which video objects tell the two sides apart, and logout closes the views
 * they made.
 */
import type { WebMeetingListeners, WebMeetingSdk } from '../webMeeting'
import { element } from './sheet'
import { type VideoView, videoView } from './videoView'

const peer = 'simulated-peer'
const wrongPassword = 7
const noSuchRoom = 800
const hasMicrophone = 3

let listeners: WebMeetingListeners | undefined
let ownId = ''
const views: VideoView[] = []
/**
 * Answers come after the call has returned, as from a real server. The listeners are looked up
 * only then.
 */
const soon = (tell: () => void) => void setTimeout(tell, 300)

/** Any account signs in, and in every room somebody waits. */
export const webMeetingSdk: WebMeetingSdk = {
  listen(given) {
    listeners = given
  },
  CRVideo_Init: async () => {},
  CRVideo_SetServerAddr() {},
  CRVideo_Login(account, _digest, _nickName, userID, _password, cookie) {
    ownId = userID
    soon(() =>
      account
        ? listeners?.CRVideo_LoginSuccess(userID, cookie)
        : listeners?.CRVideo_LoginFail(wrongPassword, cookie),
    )
  },
  CRVideo_EnterMeeting: (room, _password, _userID, _nickName, cookie) =>
    soon(() => listeners?.CRVideo_EnterMeetingRslt(room ? 0 : noSuchRoom, cookie)),
  CRVideo_GetAllMembers: () => [{ userID: peer }, { userID: ownId }],
  CRVideo_GetMemberNickName: (userID) => (userID === peer ? '模拟对方' : ''),
  CRVideo_CreatVideoObj() {
    const frame = element('div', 'simulated-video')
    return {
      handler: () => frame,
      setVideo(userID) {
        // Needs the login first: until then ownId is empty and the own side would be drawn as the
        // peer.
        const view = videoView(userID === ownId ? 'self' : 'peer')
        views.push(view)
        frame.replaceChildren(view.element)
      },
    }
  },
  CRVideo_OpenMic() {},
  CRVideo_OpenVideo() {},
  CRVideo_GetAudioStatus: () => hasMicrophone,
  CRVideo_Logout() {
    // splice empties the list as it hands the views over, so a second logout closes nothing twice.
    for (const view of views.splice(0)) view.close()
  },
  CRVideo_Uninit() {},
}
