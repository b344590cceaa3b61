/*
 * Takes a forced update from acceptance through download to installation, and checks that the
 * package is installed exactly once, when a tab is on screen. The mounted pages run the real
 * `useUpdate`; the version lookup, the download and the installer are mocked, and fake timers step
 * through the waits. The update state belongs to the module and outlives a page, so setup puts the
 * forced offer back before each test. A second table checks what a return to the app does to an
 * offer that still keeps people out.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openPage, relaunch, relaunchHome, switchTab } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { downloadFile } from '@/platform/files'
import { appLeaves, appReturns } from '@/platform/foreground'
import { installPackage } from '@/platform/upgrade'
import { findNewVersion } from './newVersion'
import { type Update, useUpdate } from './useUpdate'

// Only the lookup is replaced. `isSafeSource` stays real, so the address in `forced` has to pass
// it or no download would start.
vi.mock('./newVersion', async (original) => ({ ...(await original<object>()), findNewVersion: vi.fn() }))
vi.mock('@/platform/files', () => ({ downloadFile: vi.fn() }))
vi.mock('@/platform/upgrade', () => ({ installPackage: vi.fn(async () => {}) }))

let update: Update
const offering = () => {
  update = useUpdate()
}
mountPages({
  'pages/index/home': offering,
  'pages/my/my': offering,
  'pages/video/index/index': () => {},
})
const forced = { isForced: true, notes: '', packageAddress: 'https://app.example/2.apk' }
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)
const ring = () => openPage('pages/video/index/index')

beforeEach(async () => {
  vi.useFakeTimers()
  vi.mocked(findNewVersion).mockReset().mockResolvedValue(forced)
  // `mockClear` forgets the calls but keeps the resolving implementation; `install` chains `catch`
  // on the promise it gets.
  vi.mocked(installPackage).mockClear()
  await relaunch('pages/index/home')
  await vi.waitFor(() => expect(update).toBeDefined())
  update.state.offered = forced
})
afterEach(() => vi.useRealTimers())

async function comeBackFor(call: () => unknown) {
  appReturns()
  // Shorter than the 2000 ms that `untilFree` waits after a return, so the call begins within that
  // pause and the next look finds no tab.
  await pass(500)
  await call()
}

// The last column counts the installations before people are led back home: 1 where a tab is
// already on screen, 0 where a call or another app holds the package up.
it.each([
  ['home is built anew', () => relaunchHome(), () => {}, 1],
  ['people are at another tab', () => switchTab('pages/my/my'), () => {}, 1],
  ['a call is on', ring, () => {}, 0],
  ['people use another app', appLeaves, () => {}, 0],
  ['they use one, and come back for a call', appLeaves, () => ring().then(appReturns), 0],
  ['they use one, and come back before the call rings', appLeaves, () => comeBackFor(ring), 0],
])('a package that arrives when %s is installed once, at a tab', async (_, before, after, atOnce) => {
  let arrive = (_: string) => {}
  vi.mocked(downloadFile).mockReturnValueOnce(
    new Promise((end) => {
      arrive = end
    }),
  )
  void update.accept()
  await pass(0)
  await before()
  // A page built anew has set `update` to a fresh object, yet the shared `percent` is already 0,
  // so this second acceptance returns before it downloads anything.
  void update.accept()
  arrive('file:2.apk')
  await pass(0)
  await after()
  // Outlasts the pause of 2000 ms, so a count of 0 means that the installation is held back and
  // not merely late.
  await pass(5000)
  expect(installPackage).toHaveBeenCalledTimes(atOnce)
  appReturns()
  await relaunchHome()
  // A second relaunch would show an installation that is repeated with each new home page.
  await relaunchHome()
  await pass(5000)
  expect(installPackage).toHaveBeenCalledTimes(1)
})

const optional = { ...forced, isForced: false }

it.each([
  ['has been withdrawn', async () => undefined, undefined],
  ['need not be installed any more', async () => optional, optional],
  ['cannot be asked about', () => Promise.reject({ errMsg: 'offline' }), forced],
])('people come back while a forced update %s', async (_, answer, offered) => {
  // On return the answer replaces the offer, even when it is undefined. A rejection never gets as
  // far as the assignment, so the forced offer holds.
  vi.mocked(findNewVersion).mockImplementation(answer)
  appLeaves()
  appReturns()
  await pass(0)
  expect(update.state.offered).toEqual(offered)
})
