/*
 * Exercises identity checks, links to a unit and applications for one by calling the operations
 * directly, with no request in between. The state is reset before each test, and the accounts are
 * picked by phone number. Results are read from the replies and from the shared world records,
 * such as `applications` and the linked inmates.
 */
import { beforeEach, expect, test } from 'vitest'
import { settings } from '../../../src/settings'
import '../../world/demoFamily'
import '../../account/demo'
import './demo'
import { advance } from '../../server/clock'
import type { Call, Data, Reply } from '../../server/operations'
import { reset } from '../../server/state'
import { applications, isopenFor } from '../../world/applications'
import { files } from '../../world/files'
import { linkedInmates } from '../../world/links'
import { accountByPhone } from '../../world/people'
import { sendCode } from '../../world/sms'
import review from '../applications/review'
import realName from '../realName'
import bind from './bind'

const all = { ...review, ...realName, ...bind }
const [demo, fresh, unlinked] = ['13800138000', '13800138001', '13800138006']
const account = (phone: string) => accountByPhone(phone)!

/**
 * Only `data` and `caller` are filled in. The cast hides that, so an operation that reads `server`
 * or `header` would find them undefined here.
 */
const ask = (key: keyof typeof all, phone: string, data: Data = {}) =>
  all[key]!({ data, caller: account(phone) } as Call) as Reply

beforeEach(() => {
  reset()
  // Verification refuses a photo path that leads to no stored file, so 'files/face' has to lead to
  // one.
  files.face = { type: 'image/jpeg', base64: 'AAAA' }
})

test('a number is verified for one account, and its face changed three times', () => {
  const verify = (idcard: string) =>
    ask('reqAppRealNameverify', fresh, { name: '孙玉芬', idcard, photo: 'files/face' }).status
  expect(['', account(demo).idcard].map(verify)).toEqual([0, 0])
  // The first H1 verifies the account and costs no change. H2 differs from the number now held and
  // is refused without using one up. Three more H1 use up the three changes, and the last is
  // refused.
  expect(['H1', 'H2', 'H1', 'H1', 'H1', 'H1'].map(verify)).toEqual([1, 0, 1, 1, 1, 0])
  expect(ask('reqAppRealNamehas', fresh).result).toEqual({ num: 1, resnum: 0 })
})

test("a link takes the bind code or the phone's SMS code, and no other", () => {
  const link = (syoufk: string, code: string) => ask('reqAiphoneBindunit', unlinked, { syoufk, code }).status
  expect(link('jy-yanshan', '123456')).toBe(0)
  sendCode(unlinked)
  // The digits refused before `sendCode` are accepted after it.
  expect([link('jy-yanshan', '123456'), link('jy-qingshan', settings.bindCode)]).toEqual([1, 1])
  expect(linkedInmates(account(unlinked))).toHaveLength(2)
})

test('applications are stored as often as they are sent, and open the unit to their sender alone', () => {
  const sent = {
    creuser: 'family-7',
    syoufk: 'jy-xishan',
    perinfoname: '赵磊',
    perinfoidcard: '11',
    datainfo: [],
  }
  const apply = () => ask('reqAiphoneAddfamilyverify', unlinked, sent)
  const opened = () => [unlinked, demo].map((phone) => isopenFor(account(phone), 'jy-xishan'))
  apply()
  apply()
  expect(applications).toHaveLength(2)
  expect(opened()).toEqual(['W', 'N'])
  expect(ask('reqAiphoneMyfamilyverifydetail', demo, { famverifyfk: applications[0]!.id }).status).toBe(0)

  advance(3)
  expect(opened()).toEqual(['Y', 'N'])
  expect(linkedInmates(account(unlinked))).toMatchObject([{ name: '赵磊' }])
  expect(apply().message).toBe('已通过，请勿重复提交申请')
})
