/*
 * Checks `collectedFacts` row by row: each row gives an account, a family name and the facts
 * expected of them. `toMatchObject` compares just the facts that a row lists, so a row can keep to
 * its own case.
 */
import { expect, it } from 'vitest'
import { collectedFacts, type Facts, type KnownAccount } from './facts'

/**
 * The phone has 11 digits, of which the first 3 and last 2 stay visible around six stars. The
 * identity number has 18, so 2 digits are followed by 16 stars.
 */
const person: KnownAccount = { phone: '13800138000', idcard: '440106196803120028' }

it.each<[what: string, KnownAccount, name: string, Partial<Facts>]>([
  [
    'a real-named account',
    person,
    '王兰',
    {
      phone: '138******00',
      name: '王*',
      idcard: '44****************',
      identity: '已收集 1 条',
      realnameInfo: '已收集 1 条',
    },
  ],
  ['an account without a name', person, '', { name: '未收集', identity: '未收集', realnameInfo: '未收集' }],
  ['a name without an identity number', { phone: '85261234567890' }, '王兰', { name: '王*', phone: '无' }],
  ['a name without its number', {}, '王兰', { idcard: '未收集', identity: '未收集' }],
  ['a bound WeChat account', { unionId: '1' }, '', { wxBindInfo: '已收集 1 条' }],
  ['another WeChat state', { unionId: '0' }, '', { wxBindInfo: '未收集' }],
  [
    'an unknown phone',
    {},
    '',
    { osClient: '未知', osClientInfo: '无', regId: '未知', regIdInfo: '未知', appVersionInfo: '未收集' },
  ],
  [
    'a known phone',
    { osClient: 'android', regid: 'r1', appVersion: '1.0.0' },
    '',
    { osClientInfo: '已收集 1 条', regId: 'r1', regIdInfo: '已收集 1 条', appVersionInfo: '已收集 1 次' },
  ],
])('tells what is collected of %s', (_, account, name, facts) => {
  expect(collectedFacts(account, name, false)).toMatchObject(facts)
})
