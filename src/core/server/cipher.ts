import { settings } from '../../settings'
import { type Block, once, passes, reversed, roundKeys } from './des'

/** Texts travel as blocks of four UTF-16 units, the last one filled up with zeros. */
const blockAt = (text: string, start: number): Block => [
  (text.charCodeAt(start) << 16) | text.charCodeAt(start + 1),
  (text.charCodeAt(start + 2) << 16) | text.charCodeAt(start + 3),
]

/** Made when first needed, since the app's start does without. */
const roundKeysOf = once(() => {
  const keys = Int32Array.from(
    settings.cipherKeys.flatMap((key) => [0, 4].flatMap((i) => roundKeys(blockAt(key, i)))),
  )
  return { keys, keysBack: reversed(keys) }
})

/** The digit in the middle of a cipher text is sent as the one before it. */
const digits = '0123456789ABCDEF'
const shifted = '9012345678ZABCDE'

function replaceMiddle(text: string, from: string, to: string) {
  const middle = text.length >> 1
  const at = from.indexOf(text.charAt(middle))
  return at < 0 ? text : text.slice(0, middle) + to[at] + text.slice(middle + 1)
}

const hex = (half: number) => (half >>> 0).toString(16).padStart(8, '0')

/** Enciphers a text for the server. */
export function strEnc(text: string): string {
  if (!text) return text
  const { keys } = roundKeysOf()
  let cipher = ''
  for (let i = 0; i < text.length; i += 4) {
    const [high, low] = passes(blockAt(text, i), keys)
    cipher += hex(high) + hex(low)
  }
  return replaceMiddle(cipher.toUpperCase(), digits, shifted)
}

/** Deciphers a text from the server. */
export function strDec(cipher: string): string {
  const { keysBack } = roundKeysOf()
  const whole = replaceMiddle(cipher, shifted, digits)
  let text = ''
  for (let i = 0; i + 16 <= whole.length; i += 16) {
    const [high, low] = passes([number(whole, i), number(whole, i + 8)], keysBack)
    for (const unit of [high >>> 16, high & 0xffff, low >>> 16, low & 0xffff]) {
      if (unit) text += String.fromCharCode(unit)
    }
  }
  return text
}

function number(cipher: string, start: number) {
  let half = 0
  for (let i = start; i < start + 8; i++) half = (half << 4) | (digits.indexOf(cipher.charAt(i)) & 15)
  return half
}
