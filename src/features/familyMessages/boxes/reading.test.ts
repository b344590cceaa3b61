/*
 * Checks when a message is withheld or payable, and which words describe a sent one, against a
 * default unit that the tests set themselves.
 */
import { expect, it, vi } from 'vitest'
import type { DefaultUnit, FamilyMessage, UnitTerms } from '../service'
import { canPayFor, fullStateOf, isKeptBack } from './reading'

/**
 * Vitest moves vi.mock above the imports, so its factory needs a value that is hoisted as well.
 */
const unit = vi.hoisted(() => ({ value: undefined as DefaultUnit | undefined }))
// Everything else in the service stays real.
vi.mock('../service', async (original) => ({ ...(await original<object>()), defaultUnit: unit }))

/**
 * Received and from the default unit, unless a row says otherwise.
 */
const message = (own: Partial<FamilyMessage>) => ({ syoufk: 'own', type: '2', ...own }) as FamilyMessage

// The last two values are withheld and payable. The letter from `other` is withheld although the
// default unit is free, because that unit's terms don't apply to it.
it.each<[string, Partial<UnitTerms>, Partial<FamilyMessage>, boolean, boolean]>([
  ['a letter with a fee', { type: '3' }, { payStatus: '0' }, true, true],
  ['one whose fee is being paid', { type: '3' }, { payStatus: '10' }, true, true],
  ['one whose payment has failed', { type: '3' }, { payStatus: '3' }, true, true],
  ['a paid one', { type: '3' }, { payStatus: '1' }, false, false],
  ['a letter at a free unit', { isFree: true }, { payStatus: '0' }, false, false],
  ['a letter under a plan', { type: '1' }, { payStatus: '0' }, false, false],
  ['a letter of another unit', { isFree: true }, { payStatus: '0', syoufk: 'other' }, true, true],
  ['an own unpaid letter', { type: '3' }, { type: '1', payStatus: '0' }, false, true],
  ['the same at a free unit', { isFree: true }, { type: '1', payStatus: '0' }, false, false],
])('knows whether %s is kept back, and whether it can be paid', (_, tag, own, isHidden, isPayable) => {
  unit.value = { data: { syoufk: 'own' }, tag } as DefaultUnit
  expect([isKeptBack(message(own)), canPayFor(message(own))]).toEqual([isHidden, isPayable])
})

// With an empty order status the text comes from messageStateOf alone, which has none for code 10.
it.each([
  ['交易关闭', '5', '交易关闭(退款成功)'],
  ['退款成功', '5', '交易关闭(退款成功)'],
  ['交易关闭', '7', '交易关闭(已取消)'],
  ['退款成功', '4', '退款成功'],
  ['待付款', '10', '支付中'],
  ['', '5', '退款成功'],
  ['', '10', undefined],
])('tells "%s" with the code %s as %s', (orderStatus, payStatus, text) =>
  expect(fullStateOf(message({ type: '1', orderStatus, payStatus }))?.text).toBe(text),
)
