import { onPhone } from '@/platform/device'

/**
 * The web address that a page was opened with; nothing for any other kind of address, which could run scripts in the
 * app.
 */
export function webAddress(src = ''): string {
  const address = src.trim()
  return /^https?:\/\/[^/]/i.test(address) && isOutside(address) ? address : ''
}

/** In a browser the stand-in's pages live on the app's own host. */
function isOutside(address: string) {
  try {
    return new URL(address).hostname !== location.hostname || !onPhone
  } catch {
    return false
  }
}
