import { describe, expect, test } from 'vitest'
import { settings } from '@/settings'
import { strDec, strEnc } from './cipher'
import { type Block, passes, roundKeys } from './des'

const hex = (block: Block) => block.map((half) => (half >>> 0).toString(16).padStart(8, '0')).join('')
const half = (text: string): Block => [
  (text.charCodeAt(0) << 16) | text.charCodeAt(1),
  (text.charCodeAt(2) << 16) | text.charCodeAt(3),
]
const pass = (block: Block, key: Block) => passes(block, Int32Array.from(roundKeys(key)))

test('one pass agrees with the published example under the server’s order of key bits', () => {
  expect(hex(pass([0x01234567, 0x89abcdef], [0x13345779, 0x9bbcdff1]))).toBe('cc38b78305003643')
})

test('a text goes through six passes, one for each half of the three keys', () => {
  const halves = settings.cipherKeys.flatMap((key) => [key.slice(0, 4), key.slice(4)])
  const expected = hex(halves.map(half).reduce(pass, half('家书1a'))).toUpperCase()
  const shift: Record<string, string> = { 0: '9', A: 'Z' }
  const digit = expected.charAt(8)
  const sent = shift[digit] ?? '0123456789ABCDEF'.charAt(Number.parseInt(digit, 16) - 1)
  expect(strEnc('家书1a')).toBe(expected.slice(0, 8) + sent + expected.slice(9))
})

describe('round trips', () => {
  const texts = [
    '1',
    '1234',
    '12345',
    '13800138000',
    '家人团聚',
    '{"phone":"+852 61234567","名":"😀"}',
    'x'.repeat(999),
  ]
  test.each(texts)('%s', (text) => {
    const cipher = strEnc(text)
    expect(cipher).toHaveLength(16 * Math.ceil(text.length / 4))
    expect(cipher).toMatch(/^[0-9A-FZ]+$/)
    expect(strDec(cipher)).toBe(text)
  })

  test('every digit in the middle comes back, "0" sent as "9" and "A" as "Z"', () => {
    const ciphers = Array.from({ length: 400 }, (_, i) => strEnc(String(i)))
    expect(new Set(ciphers.map((cipher) => cipher[8]))).toEqual(new Set('0123456789ABCDEZ'))
    expect(ciphers.map(strDec)).toEqual(ciphers.map((_, i) => String(i)))
  })
})

test('zero units are lost, and digits beyond the last whole block are left out', () => {
  expect(strEnc('')).toBe('')
  expect(strDec('')).toBe('')
  expect(strDec(strEnc('a\0b'))).toBe('ab')
  expect(strDec('0123456789ABCDE')).toBe('')
  expect(strDec(`${strEnc('12345678')}F`)).toBe('12345678')
})
