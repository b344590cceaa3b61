/*
 * Checks a dialog's state, its delayed taps and the promise that `ask` makes of them. The first
 * tests each create a dialog of their own, while those for `ask` act on the shared `popupAlter`,
 * which `ask` itself shows. Taps take effect only when the fake clock moves on.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createDialog } from './createDialog'
import { ask, popupAlter } from './dialogs'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

describe('a dialog', () => {
  it('fills in what the caller leaves out, and keeps what he empties', () => {
    const { state, show } = createDialog()
    show({})
    expect(state).toEqual({ shown: true, title: '提示', msg: '', cancelLabel: '取消', successLabel: '确认' })
    // Null survives because defaults replace only undefined.
    show({ cancelLabel: null, successLabel: '我知道了' })
    expect(state).toMatchObject({ cancelLabel: null, successLabel: '我知道了' })
  })

  it('acts once for a burst of taps: for the last one, when the finger has rested', () => {
    const { show, tap } = createDialog()
    const success = vi.fn()
    const cancel = vi.fn()
    show({ success, cancel })
    tap('cancel')
    vi.advanceTimersByTime(200)
    // Starts the 300 ms anew, so the 200 already waited count for nothing and the cancel is
    // dropped.
    tap('success')
    tap('success')
    vi.advanceTimersByTime(299)
    expect(success).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    expect(success).toHaveBeenCalledTimes(1)
    expect(cancel).not.toHaveBeenCalled()
  })

  it('stays open until the callback closes it; a button without one closes', () => {
    const { state, show, tap } = createDialog()
    const success = vi.fn()
    show({ success })
    tap('success')
    vi.runAllTimers()
    expect(state.shown).toBe(true)
    // Calls the close function that the callback was given as its first argument.
    success.mock.calls[0]?.[0]()
    expect(state.shown).toBe(false)

    show({})
    tap('cancel')
    vi.runAllTimers()
    expect(state.shown).toBe(false)
  })

  it('never answers the next question with a tap meant for the one before', () => {
    const { show, tap } = createDialog()
    const success = vi.fn()
    show({})
    tap('success')
    // Showing a question closes the one before, which clears the waiting tap.
    show({ msg: '确定要注销账户吗？', success })
    vi.runAllTimers()
    expect(success).not.toHaveBeenCalled()
  })
})

describe('ask', () => {
  it.each([
    ['the main button', () => popupAlter.tap('success'), true],
    ['the other button', () => popupAlter.tap('cancel'), false],
    ['a tap beside it or the back key', () => popupAlter.close(), false],
    ['another question in its place', () => popupAlter.show({}), false],
  ])('is answered by %s', async (_, act, expected) => {
    const answer = ask({ msg: '取消本次预约？' })
    act()
    // Only the two buttons need this; closing and replacing answer at once. For the main button,
    // true comes first, and the false that closing sends after it changes nothing, as a promise
    // settles once.
    vi.runAllTimers()
    expect(await answer).toBe(expected)
  })
})
