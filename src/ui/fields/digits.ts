/**
 * The digits of what was typed, pasted or filled in by the phone. The kit's own `maxlength` counts blanks and dashes as
 * well, and so cuts the end off "138 0013 8000"; a full field takes nothing more.
 */
export function digitsOf(text: string, length: number, before: string) {
  const digits = text.replace(/\D/g, '')
  return digits.length > length && before.length === length ? before : digits.slice(0, length)
}

/** A number from an address book may have its country in front. */
export const phoneDigits = (text: string, before: string) =>
  digitsOf(text.replace(/\D/g, '').replace(/^86(?=1\d{10}$)/, ''), 11, before)
