import { beforeEach, expect, it, vi } from 'vitest'
import { getRuleMap, getRuleMapValue } from './registry'

const hub = 'components/c-calendar/calendarTabBar'
const isSeen = (module: string, route = hub as Parameters<typeof getRuleMap>[1]) =>
  getRuleMapValue(module, route)?.isComputerSecurity

beforeEach(() => localStorage.clear())

it('knows no guide before the list is kept, and marks each for good', () => {
  expect(isSeen('signIn')).toBeUndefined()

  getRuleMap()
  expect([isSeen('signIn'), isSeen('entrance', 'pages/index/home')]).toEqual([false, true])

  expect(getRuleMap('signIn', hub)).toMatchObject({ isComputerSecurity: true })
  expect(getRuleMap('signIn', 'pages/countdownDay/countdown')).toBeUndefined()
  expect([isSeen('signIn'), isSeen('countdownDayPlay')]).toEqual([true, false])

  localStorage.clear()
  getRuleMap()
  expect(isSeen('signIn')).toBe(false)
})

it('adds nothing to a list that an earlier version kept', () => {
  const computerSecurity = [{ module: 'signIn', desc: '', isComputerSecurity: false }]
  localStorage.setItem('calendarRouters', JSON.stringify([{ path: hub, name: '', computerSecurity }]))
  getRuleMap('countdownDayPlay', hub)
  expect([isSeen('signIn'), isSeen('countdownDayPlay')]).toEqual([false, undefined])
})

it('keeps nobody from their days on a phone without room', () => {
  vi.spyOn(localStorage, 'setItem').mockImplementationOnce(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  expect(() => getRuleMap()).not.toThrow()
})
