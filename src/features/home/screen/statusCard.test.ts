import { expect, test } from 'vitest'
import { type Facts, statusCard } from './statusCard'

const settled: Facts = {
  isSignedIn: true,
  isRealNamed: true,
  hasUnits: true,
  hasApplied: true,
  meeting: 'yes',
}
const stranger = { hasUnits: false, hasApplied: false }

test.each<[string, Partial<Facts>, string | undefined]>([
  ['all is well', {}, undefined],
  ['signed out', { isSignedIn: false, isRealNamed: false, ...stranger }, '注册/登录有惊喜哦！'],
  ['identity not checked', { isRealNamed: false, meeting: 'no' }, '此账号未进行实人认证'],
  ['no unit, nothing applied for', stranger, '此账号未开通视讯电话'],
  ['no unit, but an application', { ...stranger, hasApplied: true }, undefined],
  ['the server has not said yet', { hasUnits: undefined, hasApplied: false, meeting: 'no' }, undefined],
  ['calls cannot arrive', { meeting: 'no' }, 'Tamsel(未连接)'],
  ['calls will arrive soon', { meeting: 'ing' }, 'Tamsel(连接中)'],
])('%s', (_, facts, text) => {
  expect(statusCard({ ...settled, ...facts })?.text).toBe(text)
})
