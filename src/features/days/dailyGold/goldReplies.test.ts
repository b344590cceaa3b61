/*
 * Sends claims, exchanges and requests for the gold record through the real reply handling, with
 * just the transport replaced. Each reply must come out as made, refused for now or refused for
 * good, although `status` is 1 in every row.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isRefusedByCode } from '@/core/server'
import { transfer } from '@/core/server/transport'
import { store } from '@/core/store'
import { claims } from './day/signing'
import { exchanges } from './goods/products'
import { goldRecordOf } from './record/goldRecord'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))

beforeEach(() => {
  store.familyinfo = { id: 'family-1' }
  localStorage.clear()
})

const claim = () => claims.submit({ activityId: '1', ruleId: '7', gold: 50 })
/**
 * The price goes in below 0. The product lookup yields no product here, so the comparison of
 * prices is skipped.
 */
const exchange = () => exchanges.submit({ activityId: '1', productId: '2', productName: '写信券', gold: -40 })
/**
 * Gives a plain promise the same shape as the outcome of `submit`, so that one assertion serves
 * all rows.
 */
const readRecord = () =>
  goldRecordOf('2026-12').then(
    () => ({ is: 'made' }),
    (failure) => ({ is: 'refused', failure }),
  )

test.each([
  ['a claim', claim, { status: 1 }, 'yes'],
  ['a claim', claim, { status: 1, code: 500 }, 'no for now'],
  ['a claim', claim, { status: 1, code: '601' }, 'no'],
  ['an exchange', exchange, { status: 1 }, 'yes'],
  ['an exchange', exchange, { status: 1, code: 500 }, 'no for now'],
  ['an exchange', exchange, { status: 1, code: '0' }, 'no'],
  ['the gold record', readRecord, { status: 1, code: 500 }, 'no for now'],
  ['the gold record', readRecord, { status: 1, code: '0', result: [] }, 'yes'],
])('%s that gets $2 has $3 for an answer', async (_, ask, body, answer) => {
  vi.mocked(transfer).mockImplementation(async ({ url }) => {
    // Only the request under test gets the row's body; others, such as the product lookup, get an
    // empty success.
    const isAsked = ask === readRecord || /get-longSign|coin-product/.test(url)
    return { status: 200, body: isAsked ? body : { code: 200, result: null } }
  })
  const outcome = await ask()
  // A failure that `isRefusedByCode` recognises is "no for now"; whatever else was not made is
  // "no".
  const no = outcome && 'failure' in outcome && isRefusedByCode(outcome.failure) ? 'no for now' : 'no'
  expect(outcome?.is === 'made' ? 'yes' : no).toBe(answer)
})
