/*
 * Checks both masks, also on what they leave as it is: an empty phone number, an identity number
 * of ten characters, and one with letters in its middle.
 */
import { expect, test } from 'vitest'
import { maskedIdcard, maskedPhone } from './masks'

test.each([
  ['13800138000', '138****8000'],
  ['13813813813', '138****3813'],
  ['', ''],
])('the phone number %s is shown as "%s"', (phone, shown) => expect(maskedPhone(phone)).toBe(shown))

// Eleven characters are the shortest that are masked: six kept, one digit hidden, four kept.
test.each([
  ['440106196803120028', '440106****0028'],
  ['44010619680312002X', '440106****002X'],
  ['12345678901', '123456****8901'],
  ['1234567890', '1234567890'],
  ['H1234567AB890', 'H1234567AB890'],
])('the identity number %s is shown as "%s"', (idcard, shown) => expect(maskedIdcard(idcard)).toBe(shown))
