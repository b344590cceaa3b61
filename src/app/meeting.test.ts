/*
 * Checks how the app keeps the account signed in to the meeting module, and what it does with the
 * calls and events that the module reports. Server, pages, notices and the module are mocked.
 * `keepMeetingSignedIn` runs once for the whole file, and the callbacks it registers are kept in a
 * map, through which `report` plays the module's part. Tests change the account in the store, let
 * the fake clock run and look at the calls made and at `store.ywlogin`.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { closePages, isRingingScreen, relaunchHome, supersede, topRoute } from '@/core/pages'
import { askServer, http5 } from '@/core/server'
import { type FamilyInfo, store } from '@/core/store'
import { refreshFamily } from '@/features/account'
import { appLeaves, appReturns } from '@/platform/foreground'
import { MeetingModule } from '@/platform/meetingModule'
import { postNotice } from '@/platform/notices'
import { announcements } from '@/ui/dialog/announce'
import { keepMeetingSignedIn } from './meeting'

// The call screens stay real, so that `isRingingScreen` is the same function in the tests as in
// the code they check.
vi.mock('@/core/pages', async () => ({
  ...(await import('@/core/pages/callScreens')),
  closePages: vi.fn(),
  openPage: vi.fn(),
  relaunchHome: vi.fn(),
  supersede: vi.fn(),
  topRoute: vi.fn(),
}))
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askServer: vi.fn(),
  http5: vi.fn(),
}))
vi.mock('@/platform/notices', () => ({ postNotice: vi.fn() }))
vi.mock('@/platform/meetingModule', () => {
  const names = ['init', 'isLogin', 'setAddress', 'setFamilyId', 'login', 'meetingLogout', 'registerCallback']
  return { MeetingModule: Object.fromEntries(names.map((name) => [name, vi.fn()])) }
})

const server = { serverList: 'https://meet:443', authAcnt: 'a', authPswd: 'b' }
const logins = () => vi.mocked(MeetingModule.login).mock.calls.map(([account]) => account.userID)

type Answer = (payload: object) => unknown
const answers = new Map<string, Answer>()
// Must be in place before `keepMeetingSignedIn()` below, or its callbacks would be lost and
// `report` would do nothing, without an error.
vi.mocked(MeetingModule.registerCallback).mockImplementation((name, answer) => {
  answers.set(name, answer as Answer)
})
keepMeetingSignedIn()
const report = (name: string, payload: object) => answers.get(name)?.(payload)

/**
 * The password is set before the account, so that whatever reacts to the new account finds it.
 * Advancing by 0 ms passes no time but lets pending promises and due timers run.
 */
async function signIn(phone: string, password = 'secret', own: FamilyInfo = {}) {
  store.pwd = password
  store.familyinfo = { id: `id-${phone}`, phone, ...own }
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(async () => {
  vi.useFakeTimers()
  store.resetState()
  // Lets watchers see the sign-out before the mocks are cleared, so that calls it causes are not
  // counted in the test.
  await nextTick()
  vi.clearAllMocks()
  vi.mocked(MeetingModule.isLogin).mockResolvedValue(false)
  vi.mocked(askServer).mockResolvedValue({ status: 1, code: 200, message: '', result: server })
})
afterEach(() => void vi.useRealTimers())

describe('signing in', () => {
  it('tries again every 20 seconds until the server answers, and then no more', async () => {
    vi.mocked(askServer).mockRejectedValueOnce('offline').mockRejectedValueOnce('offline')
    await signIn('1')
    expect(store.ywlogin).toBe('no')
    // The attempts fall at 0, 20 and 40 seconds: one millisecond before the second there has been
    // one, and 20,001 ms later the third gets the server's answer.
    await vi.advanceTimersByTimeAsync(19_999)
    expect(askServer).toHaveBeenCalledTimes(1)
    await vi.advanceTimersByTimeAsync(20_001)
    expect(MeetingModule.login).toHaveBeenCalledExactlyOnceWith({
      server: 'meet:443',
      userID: 'family_1',
      nickName: 'family_1',
      authAccount: 'a',
      authPswd: 'b',
    })
    await vi.advanceTimersByTimeAsync(60_000)
    expect(askServer).toHaveBeenCalledTimes(3)
  })

  it('ends with the account: no retry after a sign-out, and no call for the one before', async () => {
    vi.mocked(askServer).mockRejectedValueOnce('offline')
    await signIn('1')
    store.resetState()
    await vi.advanceTimersByTimeAsync(30_000)
    expect(askServer).toHaveBeenCalledTimes(1)

    await signIn('2')
    // The module still holds account 2, so it has to be signed out before account 3 can sign in.
    vi.mocked(MeetingModule.isLogin).mockResolvedValue(true)
    await signIn('3')
    expect(MeetingModule.meetingLogout).toHaveBeenCalledOnce()
    expect(logins()).toEqual(['family_2', 'family_3'])
  })

  it('is not undone by an attempt that hung and fails after the next has worked', async () => {
    // This attempt fails only at 120 seconds, long after the one begun by the return has worked;
    // its late failure must not turn "yes" into "no".
    vi.mocked(askServer).mockReturnValueOnce(new Promise((_, fail) => setTimeout(fail, 120_000, 'timeout')))
    await signIn('11')
    appLeaves()
    appReturns()
    await vi.advanceTimersByTimeAsync(3500)
    report('loginSuccess', {})
    await vi.advanceTimersByTimeAsync(120_000)
    expect(store.ywlogin).toBe('yes')
  })

  it('that has worked is shown again after a later attempt that failed, unless the network is gone', async () => {
    await signIn('14')
    report('loginSuccess', {})
    vi.mocked(askServer).mockRejectedValueOnce('offline')
    appLeaves()
    appReturns()
    await vi.advanceTimersByTimeAsync(3500)
    expect(store.ywlogin).toBe('no')
    // The module has been signed in all along; the retry after 20 seconds finds that out and needs
    // no new login.
    vi.mocked(MeetingModule.isLogin).mockResolvedValue(true)
    await vi.advanceTimersByTimeAsync(20_000)
    expect(store.ywlogin).toBe('yes')

    // Without a network the module's word that it is signed in does not count, until the network
    // is reported back.
    report('networkStatus', { msg: 'no' })
    appLeaves()
    appReturns()
    await vi.advanceTimersByTimeAsync(3500)
    expect(store.ywlogin).toBe('no')
    await report('networkStatus', { msg: 'yes' })
    expect(store.ywlogin).toBe('yes')
  })

  it('is looked after when the app returns, and left alone while it lasts', async () => {
    await signIn('4')
    vi.mocked(MeetingModule.isLogin).mockResolvedValue(true)
    // The first return finds the login alive and adds none; the second finds it gone. With the one
    // from `signIn` that makes two.
    for (const isLogin of [true, false]) {
      vi.mocked(MeetingModule.isLogin).mockResolvedValue(isLogin)
      appLeaves()
      appReturns()
      await vi.advanceTimersByTimeAsync(3500)
    }
    expect(logins()).toEqual(['family_4', 'family_4'])
    expect(MeetingModule.meetingLogout).not.toHaveBeenCalled()
  })
})

describe('when the server refuses the stored password', () => {
  // A refusal carries a `status`, whereas `noAnswer` has only an `errMsg`; that is how the cases
  // below tell a server that said no from one that was not reached.
  const refused = (code?: number) => ({ status: 0, code })
  const noAnswer = { errMsg: 'timeout' }
  const newAppLogin = vi.mocked(http5)

  async function liveFor(minutes: number) {
    // Each minute includes a return to the app, which gives the sign-in a new occasion to be
    // tried.
    for (let passed = 0; passed < minutes; passed++) {
      appLeaves()
      appReturns()
      await vi.advanceTimersByTimeAsync(60_000)
    }
  }
  // `void` matters: the call returns the mock, a function, which Vitest would run as a clean-up
  // after each test.
  beforeEach(() => void vi.mocked(askServer).mockRejectedValue(refused()))

  it.each([
    ['is wrong', refused(4), 1],
    ['has no account any more', refused(601), 1],
    ['holds', undefined, 0],
  ])('it is asked about once, and people hear of it unless it holds: it %s', async (_, failure, told) => {
    if (failure) newAppLogin.mockRejectedValue(failure)
    else
      newAppLogin.mockResolvedValue({ status: 1, code: 200, message: '', result: { data: { id: 'id-6' } } })
    await signIn('6')
    await liveFor(20)
    expect(newAppLogin).toHaveBeenCalledOnce()
    expect(announcements).toHaveLength(told)
  })

  it.each([
    ['no answer', '7', noAnswer],
    ['a locked account', '8', refused(3)],
  ])('%s is no refusal: it is asked again after minutes', async (_, phone, failure) => {
    // The first question settles nothing and is repeated, though not within four minutes. The
    // second gets a real refusal, after which the rest of the 20 minutes brings no third.
    newAppLogin.mockRejectedValueOnce(failure).mockRejectedValue(refused(4))
    await signIn(phone)
    await liveFor(4)
    expect([newAppLogin.mock.calls.length, announcements.length]).toEqual([1, 0])
    await liveFor(20)
    expect([newAppLogin.mock.calls.length, announcements.length]).toEqual([2, 1])
  })

  it.each([
    ['still none', refused(2), 1, 0],
    ['got its first one', refused(4), 1, 1],
    ['a disturbed server', { code: 500, http: 500 }, 2, 0],
  ])(
    'an account that had no password is asked about with the blank: it has %s',
    async (_, failure, asked, told) => {
      newAppLogin.mockRejectedValue(failure)
      // No answer is no refusal, so signing in does not yet raise the question; only the refusals
      // after the refresh do.
      vi.mocked(askServer).mockRejectedValueOnce(noAnswer)
      await signIn('13', ' ', { password: '' })
      const renewed = { id: 'id-13', phone: '13', password: null }
      // Queued right before the refresh, with no time passing between, so that no retry takes this
      // answer.
      vi.mocked(askServer).mockResolvedValueOnce({ status: 1, code: 200, message: '', result: renewed })
      await refreshFamily()
      await liveFor(8)
      expect([newAppLogin.mock.calls.length, announcements.length]).toEqual([asked, told])
    },
  )

  it('nothing is asked about the blank of a sign-in by WeChat, or when the network fails', async () => {
    // Unlike the account above, this one has no `password` entry at all, so the blank is not worth
    // asking about.
    await signIn('9', ' ')
    await liveFor(2)
    vi.mocked(askServer).mockRejectedValue(noAnswer)
    await signIn('10')
    await liveFor(2)
    expect(newAppLogin).not.toHaveBeenCalled()
    expect(announcements).toHaveLength(0)
  })
})

it.each([
  ['', 'pages/video/index/index'],
  ['shejiao', 'pages/video/index/index_shejiao'],
  ['hotline', 'pages/video/index/index_hotline'],
])('a call of type "%s" rings on %s', (type, route) => {
  // The type only chooses the screen; the query passed on holds `home` alone.
  report('notifyCallIn', { type, home: 'h' })
  expect(supersede).toHaveBeenCalledWith(isRingingScreen, route, { home: 'h' })
})

it('a call that is reported twice rings once, and another takes its place', () => {
  report('notifyCallIn', { home: '1' })
  // With the ringing screen on top, the repeated report for home 1 is passed over. Home 2 is
  // another call and supersedes again, so the list reads 1, 2.
  vi.mocked(topRoute).mockReturnValueOnce('pages/video/index/index')
  report('notifyCallIn', { home: '1' })
  report('notifyCallIn', { home: '2' })
  expect(vi.mocked(supersede).mock.calls.map(([, , query]) => query?.home)).toEqual(['1', '2'])
})

it.each([
  ['', 'pages/video/pay/hangup'],
  ['shejiao', 'pages/video/pay/hangup_shejiao'],
  ['hotline', 'pages/video/pay/hangup_hotline'],
])('a call of type "%s" ends on %s', async (type, route) => {
  // Needed because the screen with the cost opens only for an account that is signed in, as a
  // later test shows.
  await signIn('12')
  report('hangupCallSuccess', { type, meetingId: 'm', recordId: 'r' })
  expect(supersede).toHaveBeenCalledWith(expect.any(Function), route, { meetingId: 'm', recordId: 'r' })
})

it('a call that nobody answered closes its own screen alone', () => {
  report('notifyCallHungup', { type: 'hotline', recordId: '' })
  expect(closePages).toHaveBeenCalledWith(isRingingScreen)
})

it('nobody is told the cost of a call once its account has been signed out', () => {
  // Nobody is signed in here, since `beforeEach` has emptied the store.
  report('hangupCallSuccess', { meetingId: 'm', recordId: 'r' })
  expect(supersede).not.toHaveBeenCalled()
})

it('signs out when the account is used on another phone, and only then', async () => {
  await signIn('5')
  // Code 7 ends only the meeting login and keeps the account; code 10 stands for the other phone
  // and empties the account too.
  await report('lineOff', { errorCode: '7' })
  expect([store.ywlogin, store.familyinfo.phone]).toEqual(['no', '5'])
  await report('lineOff', { errorCode: '10' })
  await vi.advanceTimersByTimeAsync(0)
  expect(store.familyinfo).toEqual({})
  expect(relaunchHome).toHaveBeenCalledWith()
  expect(postNotice).toHaveBeenCalledWith('账号在其他移动设备登录', 'login')

  // Even a module that has not noticed yet is signed in anew.
  vi.mocked(MeetingModule.isLogin).mockResolvedValue(true)
  await signIn('5')
  expect(logins()).toEqual(['family_5', 'family_5'])
})
