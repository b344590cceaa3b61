import { onPhone } from '@/platform/device'

type Query = Readonly<Record<string, unknown>>

/**
 * The web address that a page was opened with; nothing for any other kind of address, which could run scripts in the
 * app. Banners and pushes bring it in their path as it is, so that what follows its first "&" was read as the page's.
 */
export function webAddress({ src, biaoti: _, ...rest }: Query): string {
  const address = String(src ?? '').trim()
  if (!/^https?:\/\/[^/]/i.test(address) || !isOutside(address)) return ''
  const more = new URLSearchParams(rest as Record<string, string>).toString()
  return more ? `${address}&${more}` : address
}

/** In a browser the stand-in's pages live on the app's own host. */
function isOutside(address: string) {
  try {
    return new URL(address).hostname !== location.hostname || !onPhone
  } catch {
    return false
  }
}
