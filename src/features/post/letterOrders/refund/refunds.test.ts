/*
 * Checks `amountOf` for both refund ways: fen become grouped yuan, nothing gives an empty text,
 * and a ready `totalAmount` wins over `totalFee`.
 */
import { expect, it } from 'vitest'
import { refundWays } from './refunds'

const { balance, payApp } = refundWays

it('writes a refund as the server does, or out of its fen', () => {
  expect(
    [0, undefined, 5, 100, 12_345_678].map((sendBackAmount) => balance.amountOf({ sendBackAmount })),
  ).toEqual(['', '', '0.05', '1.00', '123,456.78'])
  expect(payApp.amountOf({ totalAmount: '8.2', totalFee: 1 })).toBe('8.2')
  expect(payApp.amountOf({ totalAmount: '', totalFee: 250 })).toBe('2.50')
})
