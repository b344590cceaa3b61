/*
 * Checks what phone fields make of typed text, how a number is joined to and split from its
 * prefix, and when a text message code can be asked for again. The clock is fake, so the pauses of
 * a minute take no time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { phoneDigits } from './digits'
import { phoneToSend, splitPhone } from './phonePrefix'
import { useSmsCode } from './useSmsCode'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// A number of the mainland's shape goes out bare, whatever prefix is chosen.
test.each([
  ['13800138000', '+86', '13800138000'],
  ['61234567', '+852', '85261234567'],
  ['66123456', '+853', '85366123456'],
  ['13800138000', '+852', '13800138000'],
  ['13800138000', '+853', '13800138000'],
] as const)('%s behind %s is sent as %s', (phone, prefix, sent) =>
  expect(phoneToSend(phone, prefix)).toBe(sent),
)

// The 86 goes only when eleven digits beginning with 1 follow it. Twelve digits over a full field
// change nothing, while exactly eleven replace what was there.
test.each([
  ['138 0013 8000', '', '13800138000'],
  ['+86 138-0013-8000', '', '13800138000'],
  ['1380013800', '138001380', '1380013800'],
  ['138001380009', '13800138000', '13800138000'],
  ['139 0013 9000', '13800138000', '13900139000'],
])('%s typed or pasted over "%s" gives %s', (text, before, digits) =>
  expect(phoneDigits(text, before)).toBe(digits),
)

test.each([
  ['a reply', async () => ({ status: 1 }), 60],
  ['true', async () => true, 60],
  ['false, for a number that is not registered', async () => false, 0],
  ['a failure', () => Promise.reject(new Error('offline')), 0],
])('after %s the pause before the next code is right', async (_, send, seconds) => {
  // The scope stands in for a component, so that the composable's effects have an owner.
  const { request, left } = effectScope().run(() => useSmsCode(send))!
  await request()
  expect(left.value).toBe(seconds)
})

test('nervous taps ask for one code, and the next one can be had a minute after it was sent', async () => {
  const send = vi.fn(() => new Promise<boolean>((sent) => setTimeout(() => sent(true), 2000)))
  const { request, left } = effectScope().run(() => useSmsCode(send))!
  void request()
  void request()
  // The async form also lets promise callbacks run between timers, so the reply has been dealt
  // with before the next line.
  await vi.advanceTimersByTimeAsync(2000)
  // Still the full 60 after a reply that took two seconds: the pause begins with the reply, not
  // the tap.
  expect(left.value).toBe(60)
  await request()
  expect(send).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(60_000)
  void request()
  expect(send).toHaveBeenCalledTimes(2)
})

// The last number begins with 852 but has only eight digits in all, so it stays whole.
test.each([
  ['13800138000', '13800138000', '+86'],
  ['85361234567', '61234567', '+853'],
  ['85212345', '85212345', '+86'],
])('%s is typed as %s behind %s', (number, typed, prefix) => {
  expect(splitPhone(number)).toEqual({ typed, prefix })
})
