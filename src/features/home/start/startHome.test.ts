import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { events } from '@/core/events'
import { globalData, store } from '@/core/store'
import { type Arrival, type HomeSteps, type LaterSteps, startHome } from './startHome'

const names = [
  'showAdvert',
  'showFirstPictures',
  'openScreen',
  'askAgreement',
  'showPromotions',
  'showOfficialAccounts',
  'checkUnpaidCall',
  'remindOfBalance',
  'offerRestart',
  'showMarketing',
  'joinCommunity',
] as const

let done: string[]
let page: AbortController

/** Every step notes its name and is over at once, unless told otherwise. */
function start(own: Partial<Record<(typeof names)[number], () => unknown>> = {}, arrival?: Arrival) {
  const steps = names.map((name) => {
    const step = () => {
      done.push(name)
      return own[name]?.()
    }
    return [name, step]
  })
  const all = Object.fromEntries(steps) as HomeSteps & LaterSteps
  return startHome(all, Promise.resolve(all), page.signal, arrival)
}

beforeEach(() => {
  vi.useFakeTimers()
  done = []
  page = new AbortController()
  store.$patch({ advertFlag: true, qdpop: true, leadingFlag: false, sx_xy: true, versionName: '2.0' })
  store.familyinfo = { id: 'family-1', phone: '13800138000', phoneAgree: 'Y' }
  store.userinfo = { communityUserId: 'community-1', accState: 1 }
  globalData.versionName = '2.0'
})
afterEach(() => {
  page.abort()
  vi.useRealTimers()
})

const reminders = ['showOfficialAccounts', 'checkUnpaidCall', 'remindOfBalance']

describe('what a start shows', () => {
  for (const [name, given, seen] of [
    ['signed in', () => {}, ['showAdvert', 'openScreen', ...reminders, 'showMarketing']],
    [
      'a first start, signed out',
      () => {
        store.leadingFlag = true
        store.familyinfo = {}
      },
      ['showAdvert', 'showFirstPictures', 'openScreen'],
    ],
    [
      'after a call',
      () => {
        store.qdpop = false
      },
      ['openScreen', ...reminders],
    ],
    [
      'after an update, without a community account',
      () => {
        globalData.versionName = '1.0'
        store.userinfo = {}
      },
      ['showAdvert', 'openScreen', ...reminders, 'offerRestart', 'showMarketing', 'joinCommunity'],
    ],
  ] as const) {
    test(name, async () => {
      given()
      await start()
      await vi.runAllTimersAsync()
      expect(done).toEqual(seen)
      expect(store.qdpop).toBe(true)
    })
  }
})

test('pop-ups wait until the agreement is answered, and a call keeps them away', async () => {
  store.familyinfo.phoneAgree = 'N'
  await start({ askAgreement: () => new Promise((over) => setTimeout(over, 9000)) })
  expect(done).toEqual(['showAdvert', 'openScreen', 'askAgreement', ...reminders])
  await vi.runAllTimersAsync()
  expect(done.slice(-2)).toEqual(['remindOfBalance', 'showMarketing'])

  store.familyinfo.phoneAgree = 'Y'
  done = []
  await start({}, { pop: 'yes' })
  expect(done).toEqual(['showAdvert', 'openScreen', ...reminders])
})

test('adverts that never come hold nothing up, and a step may be the last one', async () => {
  const never = () => new Promise(() => {})
  const steps = { showPromotions: never, showOfficialAccounts: never, checkUnpaidCall: () => 'end' }
  await start(steps, { ppointmenting: 'true' })
  expect(done).toEqual([
    'showAdvert',
    'openScreen',
    'showPromotions',
    'showOfficialAccounts',
    'checkUnpaidCall',
  ])
})

test('the main screen waits for the advert, and pushes wait for the main screen', async () => {
  const pushMessage = vi.fn()
  events.on('pushMessage', pushMessage)
  void start({ showAdvert: () => new Promise((over) => setTimeout(over, 4000)) })
  await vi.advanceTimersByTimeAsync(3999)
  expect(done).toEqual(['showAdvert'])
  await vi.advanceTimersByTimeAsync(2400)
  expect(done).toContain('openScreen')
  expect(pushMessage).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(pushMessage).toHaveBeenCalledOnce()
})

test('nothing follows once the page is gone', async () => {
  void start({ checkUnpaidCall: () => new Promise((over) => setTimeout(over, 500)) })
  await vi.advanceTimersByTimeAsync(0)
  page.abort()
  await vi.runAllTimersAsync()
  expect(done).toEqual(['showAdvert', 'openScreen', 'showOfficialAccounts', 'checkUnpaidCall'])
})
