/*
 * Checks which server replies count as a new version on each platform, which package addresses are
 * accepted, and that a failed question is never taken for "nothing new". The server is replaced by
 * `answer`, while platform, running version and server address are set directly on the shared
 * objects.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { settings } from '@/settings'
import { findNewVersion, isSafeSource } from './newVersion'

/**
 * `vi.mock` is moved above the imports, so the function it uses has to be created just as early.
 */
const answer = vi.hoisted(() => vi.fn())
// Only `http1` is replaced; the rest of the module stays real.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), http1: answer }))

beforeEach(() => {
  store.versionName = '1.0.0'
})

const passed = (result: unknown) => Promise.resolve({ status: 1, code: 200, result })
const refused = (failure: object) => Promise.reject(failure)
/**
 * `ISUPDATE` is left out, since each case adds its own. `PLATFORM` is 'ios' in the Android cases
 * too, where it is not looked at.
 */
const release = {
  REMARK: '更清晰',
  DOWADD: 'https://app.example/2.apk',
  VERSION_NUM: '2.0.0',
  PLATFORM: 'ios',
}
const found = { isForced: false, notes: '更清晰', packageAddress: 'https://app.example/2.apk' }

// An empty list passes the test for an object, but has neither `DOWADD` nor `ISUPDATE` and so
// offers nothing. The refusal with code 0 still carries a release in its `result`, and that one
// counts.
it.each([
  ['android', 'an optional one', () => passed({ ...release, ISUPDATE: 0 }), found],
  ['android', 'a forced one', () => passed({ ...release, ISUPDATE: '1' }), { ...found, isForced: true }],
  ['android', 'one in a refusal', () => refused({ code: 0, result: { ...release, ISUPDATE: 0 } }), found],
  ['android', 'none', () => passed(null), undefined],
  ['android', 'none, as an empty record', () => passed({}), undefined],
  ['android', 'none, as a record of empty texts', () => passed({ DOWADD: '', ISUPDATE: '' }), undefined],
  ['android', 'none, as an empty list', () => passed([]), undefined],
  ['android', 'none, as a text', () => passed('null'), undefined],
  ['android', 'none, as a refusal', () => refused({ code: 500, message: '无更新' }), undefined],
  ['ios', 'an optional one', () => passed({ ...release, ISUPDATE: '0' }), found],
  ['ios', 'a forced one', () => passed({ ...release, ISUPDATE: '1' }), { ...found, isForced: true }],
  ['ios', 'none that says neither', () => passed({ ...release, ISUPDATE: '2' }), undefined],
  ['ios', 'the running one', () => passed({ ...release, ISUPDATE: '1', VERSION_NUM: '1.0.0' }), undefined],
  [
    'ios',
    'one for other phones',
    () => passed({ ...release, ISUPDATE: '1', PLATFORM: 'android' }),
    undefined,
  ],
] as const)('on %s knows %s', async (platform, _, reply, version) => {
  device.platform = platform
  answer.mockImplementation(reply)
  expect(await findNewVersion()).toEqual(version)
})

// Plain http passes only with the server's exact host name. A name that merely begins with it
// fails, and so does one that has it before the "@", where it is a user name and not the host.
it.each([
  ['https://files.example/2.apk', true],
  ['http://app.example:8943/2.apk', true],
  ['http://files.example/2.apk', false],
  ['http://app.example.files.example/2.apk', false],
  ['http://app.example:x@files.example/2.apk', false],
  ['ftp://app.example/2.apk', false],
  ['', false],
])('a package at "%s" may be installed: %s', (address, isSafe) => {
  // Ports are not compared, so the address with port 8943 passes against this one without a
  // number.
  settings.server = 'http://app.example:'
  expect(isSafeSource(address)).toBe(isSafe)
})

// A 502 without a `code` is thrown by the Android path itself, while silence is passed on as the
// failure it was.
it.each([
  ['android', 'silence', () => refused({ errMsg: 'offline' })],
  ['android', "gateway's error", async () => ({ status: 502 })],
  ['ios', 'silence', () => refused({ errMsg: 'offline' })],
] as const)('on %s takes no %s for "nothing new"', async (platform, _, reply) => {
  device.platform = platform
  answer.mockImplementation(reply)
  await expect(findNewVersion()).rejects.toBeTruthy()
})
