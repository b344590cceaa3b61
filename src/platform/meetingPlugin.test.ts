/*
 * Plays the meeting plug-in's side of signing in, ringing and entering a visit, and checks what
 * the app hears of it. The stubbed methods keep the report callback they are given in `tell`,
 * through which a case then sends messages or refusals in the order it needs. What follows is read
 * from the two signals, the promises and the stubbed notices. The signals are shared by all cases,
 * so a case takes its own listeners off again.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { enterMeeting, initMeeting, settleVisitNotices, visitCallEnds, visitCalls } from './meetingPlugin'
import * as notices from './notices'
import { meetingPlugin, type Report } from './vendors'

vi.mock('./notices', () => ({ postNotice: vi.fn(), clearNotices: vi.fn(), pendingNotices: vi.fn() }))
vi.mock('./vendors', () => ({ meetingPlugin: { initMeeting: vi.fn(), enterMeeting: vi.fn() } }))

const account = { server: '10.0.0.1:80', username: 'u', name: 'n', devno: 'd', password: 'p' }
const call = { callId: '', meetingId: '7', meetingPwd: '', flag: '1' }
const refusal = new Error('refused')
/**
 * Holds the callback of the latest plug-in call only: a second sign-in in the same case replaces
 * the first one's.
 */
let tell: Report

// Some cases replace these answers with refusals, so they are set anew for each.
beforeEach(() => {
  vi.clearAllMocks()
  // A phone answers the number of the callback at once, whatever becomes of the call.
  for (const method of [meetingPlugin.initMeeting, meetingPlugin.enterMeeting])
    vi.mocked(method).mockImplementation(async (_, report) => {
      tell = report
      return '1'
    })
})

// Messages may be objects or JSON text. What cannot be parsed is dropped without an error, and
// missing values of a ringing call become empty texts.
it.each([
  ['signing in is no call end', { msg: 'loginSuccess' }, []],
  ['the other side hangs up', { msg: 'notifyCallHungup' }, ['end']],
  ['the user hangs up', '{"msg":"hangupCallSuccess"}', ['end']],
  ['the visit is stopped', { msg: 'meetingStopped' }, ['end']],
  [
    'a call rings',
    '{"msg":"notifyCallIn","meetingId":"7","meetingPwd":"s"}',
    [{ meetingId: '7', meetingPsw: 's' }],
  ],
  ['a call rings without values', { msg: 'notifyCallIn' }, [{ meetingId: '', meetingPsw: '' }]],
  ['noise', 'not JSON', []],
])('%s', (_, message, expected) => {
  const heard: unknown[] = []
  const offs = [visitCalls.listen((call) => heard.push(call)), visitCallEnds.listen(() => heard.push('end'))]
  void initMeeting(account)
  tell(message)
  // The listeners go before the check, which may throw and would leave them to the next case.
  for (const off of offs) off()
  expect(heard).toEqual(expected)
})

it('keeps the password of a visit out of the notice', () => {
  void initMeeting(account)
  tell({ msg: 'notifyCallIn', meetingId: '7', meetingPwd: 'secret' })
  expect(notices.postNotice).toHaveBeenCalledOnce()
  // Searches all arguments of the notice as one text, so the password would be found in the
  // payload as well as in the wording.
  expect(JSON.stringify(vi.mocked(notices.postNotice).mock.calls)).not.toContain('secret')
})

it('ends signing in with the answer of the plug-in', async () => {
  const signedIn = initMeeting(account)
  tell({ msg: 'loginSuccess' })
  await signedIn
  const refused = initMeeting(account)
  tell(null, refusal)
  await expect(refused).rejects.toThrow('refused')
  // Here the call of the method itself fails, without any report; signing in has to reject all the
  // same.
  vi.mocked(meetingPlugin.initMeeting).mockRejectedValue(new Error('not there'))
  await expect(initMeeting(account)).rejects.toThrow('not there')
})

it('goes on hearing calls when a refusal comes after the sign-in', async () => {
  const rung = vi.fn()
  const off = visitCalls.listen(rung)
  const signedIn = initMeeting(account)
  tell({ msg: 'loginSuccess' })
  // The promise is settled by now, so this refusal cannot reject it, and it must not stop the
  // listening either.
  tell(null, refusal)
  await signedIn
  tell({ msg: 'notifyCallIn', meetingId: '7' })
  off()
  expect(rung).toHaveBeenCalledOnce()
})

it('tells once that a call cannot be entered, however often the plug-in does', async () => {
  const heard: string[] = []
  const entering = enterMeeting(call, ({ msg }) => heard.push(msg))
  // `enterMeeting` clears the notices before it calls the plug-in, so `tell` is set only some
  // ticks later; `initMeeting` calls it at once.
  await vi.waitFor(() => expect(meetingPlugin.enterMeeting).toHaveBeenCalled())
  // This message is passed on directly, while the three failures after it settle one and the same
  // promise, which can happen only once.
  tell({ msg: 'appErrMessage' })
  tell(null, refusal)
  tell({ msg: 'fail' })
  tell(null, refusal)
  await entering
  expect(heard).toEqual(['appErrMessage', 'fail'])
})

it('holds nobody for good when the plug-in says nothing', async () => {
  vi.useFakeTimers()
  const ended = vi.fn()
  void initMeeting(account).then(ended)
  void enterMeeting(call, () => {}).then(ended)
  // The patience lasts 20 000 ms: after the first half both promises must still be open, after the
  // second both have ended.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ended).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})

it('lets people enter again once a visit is over, and takes a later refusal for no failure', async () => {
  const heard = vi.fn()
  const entering = enterMeeting(call, heard)
  await vi.waitFor(() => expect(meetingPlugin.enterMeeting).toHaveBeenCalled())
  // The end of the call wins the race against a failure and carries no message, so `onMessage` is
  // not called.
  visitCallEnds.raise()
  await entering
  tell(null, refusal)
  // Lets the waiting promise callbacks run first; otherwise the check would pass before a wrong
  // "fail" could arrive.
  await new Promise((end) => setTimeout(end))
  expect(heard).not.toHaveBeenCalled()
})

// The call that has just ended left one notice itself, so only a second one means a missed call.
// However many there were, one notice tells of them.
it.each([
  [1, 0],
  [2, 1],
])('with %i pending notices tells of %i missed call', async (pending, missed) => {
  vi.mocked(notices.pendingNotices).mockResolvedValue(pending)
  await settleVisitNotices()
  expect(notices.clearNotices).toHaveBeenCalledOnce()
  expect(notices.postNotice).toHaveBeenCalledTimes(missed)
})

it('clears the notices before entering and reports a plug-in that cannot be reached', async () => {
  const order: string[] = []
  vi.mocked(notices.clearNotices).mockImplementation(async () => void order.push('clear'))
  vi.mocked(meetingPlugin.enterMeeting).mockImplementation(async () => {
    order.push('enter')
    throw new Error('not there')
  })
  await enterMeeting(call, ({ msg }) => order.push(msg))
  await vi.waitFor(() => expect(order).toEqual(['clear', 'enter', 'fail']))
})
