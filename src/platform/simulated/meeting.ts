import { createSignal } from '../signal'
import type { MeetingModuleHalf, MeetingPluginHalf } from '../vendors'
import { askInSheet, element } from './sheet'

type Texts = Record<string, string | undefined>

/** How long a call rings. */
const patience = 60_000

const callbacks = createSignal<{ name: string; payload: Texts }>()
const raise = (name: string, payload: Texts = {}) => callbacks.raise({ name, payload })

let familyMember = ''
let visitor = ''
let reportVisit: ((message: unknown) => void) | undefined
let ringing: Texts | undefined
let givingUp: ReturnType<typeof setTimeout>

/** A call from the sandbox panel; "visit" is one of a remote visit, which rings in the waiting room. */
window.addEventListener('sandbox:call', (event) => {
  const call: Texts = (event as CustomEvent).detail
  const isVisit = call.type === 'visit'
  if (!(isVisit ? visitor : familyMember)) return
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

async function talk(call: object) {
  clearTimeout(givingUp)
  ringing = { ...ringing, ...call }
  const clock = element('p', '', '00:00')
  const start = Date.now()
  const ticking = setInterval(() => {
    const seconds = Math.floor((Date.now() - start) / 1000)
    const digits = [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0'))
    clock.textContent = digits.join(':')
  }, 1000)
  const name = await askInSheet({
    title: '模拟视频通话中',
    content: clock,
    buttons: { 挂断: 'hangupCallSuccess' as const, 对方挂断: 'notifyCallHungup' as const },
  })
  clearInterval(ticking)
  end(name, true)
}

export const meetingModule: MeetingModuleHalf = {
  init: async () => {},
  isLogin: async () => ({ isLogin: !!familyMember }),
  setAddress: async () => {},
  setFamilyId: async () => {},
  async login({ userID, authAccount }) {
    familyMember = authAccount ? userID : ''
    setTimeout(() => raise(familyMember ? 'loginSuccess' : 'loginFail'), 300)
  },
  async meetingLogout() {
    familyMember = ''
    raise('logoutSuccess')
  },
  async addListener(name, listener) {
    const off = callbacks.listen((callback) => callback.name === name && listener(callback.payload))
    return { remove: async () => off() }
  },
}

export const meetingPlugin: MeetingPluginHalf = {
  async initMeeting(account, report) {
    visitor = (account as Texts).username || 'visitor'
    reportVisit = report
    setTimeout(() => report({ msg: 'loginSuccess' }), 300)
  },
  enterMeeting: async (call) => void talk({ ...call, type: 'visit' }),
  enterMeeting2: async (call) => void talk(call),
  enterMeeting3: async (call) => void talk(call),
  async rejectCall() {
    clearTimeout(givingUp)
    ringing = undefined
  },
  isLogin: async () => ({ userId: visitor }),
}
