import { clockText } from '../callClock'
import { createSignal } from '../signal'
import type { MeetingModuleHalf, MeetingPluginHalf, Report } from '../vendors'
import { whileAllowed } from './byCallback'
import { askInSheet, element } from './sheet'
import { type VideoView, videoView } from './videoView'

type Texts = Record<string, string | undefined>

/** How long a call rings. */
const patience = 60_000

const callbacks = createSignal<{ name: string; payload: Texts }>()
const raise = (name: string, payload: Texts = {}) => callbacks.raise({ name, payload })

let familyMember = ''
let visitor = ''
let reportVisit: Report | undefined
let ringing: Texts | undefined
let isTalking = false
let givingUp: ReturnType<typeof setTimeout>

/** A call from the sandbox panel; "visit" is one of a remote visit, which rings in the waiting room. */
window.addEventListener('sandbox:call', (event) => {
  const call: Texts = (event as CustomEvent).detail
  const isVisit = call.type === 'visit'
  if (isTalking || !(isVisit ? visitor : familyMember)) return
  // Tells the panel that somebody is there to be called.
  event.preventDefault()
  clearTimeout(givingUp)
  ringing = call
  givingUp = setTimeout(() => end('notifyCallHungup', false), patience)
  if (isVisit) reportVisit?.({ ...call, msg: 'notifyCallIn' })
  else raise('notifyCallIn', call)
})
window.addEventListener('sandbox:elsewhere', (event) => {
  if (!familyMember) return
  event.preventDefault()
  familyMember = ''
  raise('lineOff', { errorCode: '10' })
})
window.addEventListener('offline', () => raise('networkStatus', { msg: 'no' }))
window.addEventListener('online', () => raise('networkStatus', { msg: 'yes' }))

/** Tells both sides of the app that the call is over; only an answered one has a record. */
function end(name: 'hangupCallSuccess' | 'notifyCallHungup', wasAnswered: boolean) {
  clearTimeout(givingUp)
  const { type, meetingId = '', recordId = '' } = ringing ?? {}
  ringing = undefined
  if (type === 'visit') reportVisit?.({ msg: name, meetingId })
  else raise(name, { type, meetingId, recordId: wasAnswered ? recordId : '' })
}

/** Tells the stand-in server what the real meeting server would tell the real one. */
async function tellServer(news: 'answered' | 'ended') {
  if (ringing?.type === 'visit') return
  await fetch(`/server/panel/call/${news}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(ringing),
  }).catch((failure) => console.warn('The stand-in server has not heard of the call', failure))
}

/** Both pictures and the clock, until one side hangs up; answers which. */
async function showCall() {
  const sides = [videoView('peer'), videoView('self')]
  const clock = element('p', '', '00:00')
  const content = element('div', 'simulated-call')
  content.append(...sides.map((side) => side.element), clock)
  const start = Date.now()
  const ticking = setInterval(() => {
    clock.textContent = clockText(Math.floor((Date.now() - start) / 1000))
  }, 1000)
  const name = await askInSheet({
    title: '模拟视频通话中',
    content,
    buttons: { 挂断: 'hangupCallSuccess' as const, 对方挂断: 'notifyCallHungup' as const },
  })
  clearInterval(ticking)
  for (const side of sides) side.close()
  return name
}

/** Only what rings can be entered. */
async function enter(call: object, report: Report) {
  if (!ringing || !isRinging(call)) return report({ msg: 'fail' })
  clearTimeout(givingUp)
  isTalking = true
  ringing = { ...ringing, ...call }
  await tellServer('answered')
  void showCall().then(async (name) => {
    await tellServer('ended')
    isTalking = false
    end(name, true)
  })
}

/** A visit that is running has a room, which whoever is signed in can join without being called. */
async function enterVisit(call: Texts, report: Report) {
  const isCalled = call.flag === '1'
  if (!isCalled && visitor && !ringing) ringing = { type: 'visit', meetingId: call.meetingId }
  return enter(call, report)
}

/** A remote visit names no `home`. */
const isRinging = ({ home = '' }: { home?: string }) => !isTalking && home === (ringing?.home ?? '')

const views = new Map<string, VideoView>()

export const meetingModule: MeetingModuleHalf = {
  init: async () => {},
  isLogin: async () => ({ isLogin: !!familyMember }),
  setAddress: async () => {},
  setFamilyId: async () => {},
  async login({ userID, authAccount }) {
    // Without a user it goes on as it is.
    if (!userID) return
    familyMember = authAccount ? userID : ''
    setTimeout(() => raise(familyMember ? 'loginSuccess' : 'loginFail'), 300)
  },
  async meetingLogout() {
    familyMember = ''
    raise('logoutSuccess')
  },
  async showVideo({ type, elementId }) {
    const view = videoView(type === 'self' ? 'self' : 'peer')
    views.set(elementId, view)
    document.getElementById(elementId)?.replaceChildren(view.element)
  },
  async hideVideo({ elementId }) {
    views.get(elementId)?.close()
    views.delete(elementId)
  },
  async addListener(name, listener) {
    const off = callbacks.listen((callback) => callback.name === name && listener(callback.payload))
    return { remove: async () => off() }
  },
}

export const meetingPlugin: MeetingPluginHalf = {
  initMeeting: whileAllowed(async (account, report) => {
    visitor = (account as Texts).username || 'visitor'
    reportVisit = report
    setTimeout(() => report({ msg: 'loginSuccess' }), 300)
  }),
  enterMeeting: whileAllowed((call, report) => enterVisit(call as Texts, report)),
  enterMeeting2: whileAllowed(enter),
  enterMeeting3: whileAllowed(enter),
  async rejectCall(call) {
    if (!isRinging(call)) return
    clearTimeout(givingUp)
    ringing = undefined
  },
  isLogin: async () => ({ userId: visitor }),
}
