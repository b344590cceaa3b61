/*
 * Imitates a server that makes a change at once, or loses its answer and makes the change later.
 * `printed` is the state of the record, and the fake clock decides when a late change arrives. The
 * tests check that the newest change is the one that stands, and when nothing may be sent.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '../store'
import { changeInTurn } from '.'

let printed = ''
const noConnection = { errMsg: 'no connection' }
const write = (text: string, arrivesAfter?: number, failure: object = noConnection) =>
  changeInTurn({
    record: 'card-1',
    async send() {
      if (arrivesAfter === undefined) printed = text
      else {
        setTimeout(() => {
          printed = text
        }, arrivesAfter)
        // The sender hears of a failure while the change is still on its way.
        throw failure
      }
    },
    isDone: async () => printed === text,
  })

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// The third column is in seconds and has to outlast the wait. In the last row the old change
// arrives after 15 seconds, the check made every 2 seconds finds it at 16, and 17 is enough.
it.each([
  ['arrives late', 8000, 12, noConnection],
  ['never arrives', 3_600_000, 22, noConnection],
  ['arrives although a code has refused it', 15_000, 17, { http: 200, code: 500, message: '系统繁忙' }],
])('a newer change counts when the one before it %s', async (_, after, seconds, failure) => {
  printed = ''
  await expect(write('old', after, failure)).rejects.toEqual(failure)
  const change = write('new')
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  await change
  expect(printed).toBe('new')
})

it('several go out in their order, also when the last one comes as the first has just arrived', async () => {
  printed = ''
  await expect(write('old', 8500)).rejects.toBeTruthy()
  const newer = write('newer')
  await vi.advanceTimersByTimeAsync(9000)
  // At 9 seconds the old change has arrived, but `newer` looks again only at 10, so `newest` must
  // queue behind a change not yet sent.
  const newest = write('newest')
  await vi.advanceTimersByTimeAsync(5000)
  await Promise.all([newer, newest])
  expect(printed).toBe('newest')
})

it('what has waited is not sent as the next family on the phone', async () => {
  printed = ''
  await expect(write('old', 3_600_000)).rejects.toBeTruthy()
  // The expectation is attached before the clock moves, so the rejection finds a handler.
  const change = expect(write('new')).rejects.toThrow('Another family')
  store.familyinfo = { id: 'family-2' }
  await vi.advanceTimersByTimeAsync(30_000)
  await change
  expect(printed).toBe('')
})

it('waits for nothing after a refusal', async () => {
  const refusal = { status: 0, message: '内容不符合规定' }
  const isDone = async () => false
  await expect(changeInTurn({ record: 'card-2', send: () => Promise.reject(refusal), isDone })).rejects.toBe(
    refusal,
  )
  const send = vi.fn(async () => {})
  // The clock is not moved here, so any wait for the refused change would keep this from
  // finishing.
  await changeInTurn({ record: 'card-2', send, isDone })
  expect(send).toHaveBeenCalled()
})
