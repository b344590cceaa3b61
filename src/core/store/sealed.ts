import { ctr } from '@noble/ciphers/aes.js'
import { managedNonce } from '@noble/ciphers/utils.js'
import { settings } from '@/settings'

interface Sealed {
  /** Nothing for a key that was never set, and for one that cannot be read. */
  get<T>(key: string): T | undefined
  set(key: string, value: unknown): void
  remove(key: string): void
}

interface Unstored {
  text: string
  /** What the storage still has under its key. Something else there is newer: another window has written it. */
  older: string | null
}

/** What a full storage has not taken. While the app runs it counts all the same: it may say what was paid. */
const unstored = new WeakMap<Storage, Map<string, Unstored>>()

/**
 * A browser storage whose values are enciphered, for what others who use the phone must not read. Of what people write,
 * `drafts`, a full one keeps the older text for the next start.
 */
export function sealed(area: Storage, holds?: 'drafts'): Sealed {
  const inMemory = unstored.get(area) ?? new Map<string, Unstored>()
  unstored.set(area, inMemory)
  return {
    get(key) {
      const stored = area.getItem(key)
      const newer = inMemory.get(key)
      const text = newer?.older === stored ? newer.text : stored
      if (text === null) return undefined
      try {
        return open(text)
      } catch {
        console.warn(`What was stored as "${key}" cannot be read and is left out`)
        return undefined
      }
    },
    set(key, value) {
      const text = toText(cipher.encrypt(new TextEncoder().encode(seal + JSON.stringify(value))))
      inMemory.delete(key)
      try {
        area.setItem(key, text)
      } catch (failure) {
        // Any other older value must not come back as if it were the last one.
        if (holds !== 'drafts') area.removeItem(key)
        inMemory.set(key, { text, older: area.getItem(key) })
        console.error(`"${key}" could not be stored`, failure)
      }
    },
    remove(key) {
      inMemory.delete(key)
      area.removeItem(key)
    },
  }
}

/** What is no secret, and what a full phone can do without. */
export function keepOpenly(key: string, text: string) {
  try {
    localStorage.setItem(key, text)
  } catch (failure) {
    console.warn(`"${key}" could not be stored`, failure)
  }
}

/** Begins every value: what another secret deciphers to is noise, and must not pass for a number. */
const seal = 'Tamsel:'

function open(text: string) {
  const value = new TextDecoder().decode(cipher.decrypt(fromText(text)))
  if (!value.startsWith(seal)) throw new Error('deciphered to noise')
  return JSON.parse(value.slice(seal.length))
}

const cipher = managedNonce(ctr)(new TextEncoder().encode(settings.storeSecret))

function toText(bytes: Uint8Array) {
  let text = ''
  // In pieces, since a call takes only so many arguments.
  for (let at = 0; at < bytes.length; at += 8192) {
    text += String.fromCharCode.apply(null, bytes.subarray(at, at + 8192) as unknown as number[])
  }
  return btoa(text)
}

function fromText(text: string) {
  const letters = atob(text)
  const bytes = new Uint8Array(letters.length)
  for (let at = 0; at < letters.length; at++) bytes[at] = letters.charCodeAt(at)
  return bytes
}
