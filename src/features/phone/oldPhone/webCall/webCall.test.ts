import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { WebMeetingListeners, WebMeetingSdk } from '@/platform/webMeeting'
import { createWebCall } from './webCall'

const second = 1000
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A call that is answered; its library reports what the test has it report. */
async function answered() {
  let news!: WebMeetingListeners
  const login = vi.fn()
  const enter = vi.fn()
  const known: Partial<WebMeetingSdk> = {
    listen(listeners) {
      news = listeners
    },
    CRVideo_Init: async () => {},
    CRVideo_Login: login,
    CRVideo_EnterMeeting: enter,
    CRVideo_GetAllMembers: () => [],
  }
  const sdk = new Proxy(known, { get: (own, name) => Reflect.get(own, name) ?? (() => {}) }) as WebMeetingSdk
  const deductMinute = vi.fn(async () => false)
  const call = createWebCall(sdk, new URLSearchParams('authAcnt=a&authPswd=abc&home=7'), {
    tip() {},
    deductMinute,
  })
  await call.answer()
  return { ...call, news, login, enter, deductMinute }
}

async function entered() {
  const call = await answered()
  call.news.CRVideo_LoginSuccess('me')
  call.news.CRVideo_EnterMeetingRslt(0)
  return call
}

it('signs in with the digest, and after a refusal waits for people instead of trying on', async () => {
  const { news, login, state, deductMinute } = await answered()
  news.CRVideo_LoginFail(7)
  await vi.advanceTimersByTimeAsync(180 * second)
  expect(login.mock.calls.map(([, digest]) => digest)).toEqual(['900150983cd24fb0d6963f7d28e17f72'])
  expect(state).toMatchObject({ is: 'ringing', message: expect.stringContaining('用户名或密码错误') })
  expect(deductMinute).not.toHaveBeenCalled()
})

it('has each full minute in the room deducted, until the money is used up', async () => {
  const { state, deductMinute } = await entered()
  deductMinute.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await vi.advanceTimersByTimeAsync(600 * second)
  expect([deductMinute.mock.calls.length, state.is, state.message]).toEqual([2, 'over', '账户余额不足'])
})

it.each([
  ['the line', 'CRVideo_LineOff', 'login', 'CRVideo_LoginFail', 'reLogin_11'],
  ['the room', 'CRVideo_MeetingDropped', 'enter', 'CRVideo_EnterMeetingRslt', 'reEnter_11'],
] as const)(
  'when %s drops it tries eleven times, in one chain and for free',
  async (_, drop, attempt, failure, last) => {
    const call = await entered()
    call[attempt].mockClear().mockImplementation(() => call.news[failure](204))
    call.news[drop](1)
    call.news[drop](1)
    await vi.advanceTimersByTimeAsync(600 * second)
    const { calls } = call[attempt].mock
    expect([calls.length, calls.pop()?.pop(), call.state.is, call.state.seconds]).toEqual([
      11,
      last,
      'over',
      0,
    ])
  },
)

it('enters again after line and room have both dropped', async () => {
  const { news, enter, state } = await entered()
  news.CRVideo_MeetingDropped(1)
  news.CRVideo_LineOff(1)
  await vi.advanceTimersByTimeAsync(5 * second)
  news.CRVideo_LoginSuccess('me')
  news.CRVideo_EnterMeetingRslt(0)
  expect([enter.mock.calls.length, state.is]).toEqual([2, 'talking'])
})

it('signs in first when the line drops before the room', async () => {
  const { news, login, enter, state } = await entered()
  login.mockClear()
  enter.mockClear()
  news.CRVideo_LineOff(1)
  news.CRVideo_MeetingDropped(1)
  await vi.advanceTimersByTimeAsync(5 * second)
  news.CRVideo_LoginSuccess('me')
  news.CRVideo_EnterMeetingRslt(0)
  expect([login.mock.calls.length, enter.mock.calls.length, state.is]).toEqual([1, 1, 'talking'])
})

it('does not try again once its token has run out', async () => {
  const { news, login, state } = await entered()
  news.CRVideo_LineOff(18)
  news.CRVideo_LineOff(1)
  await vi.advanceTimersByTimeAsync(60 * second)
  expect([login.mock.calls.length, state.is]).toEqual([1, 'over'])
})
