import { AppLauncher } from '@capacitor/app-launcher'
import { onPhone } from './device'
import { openWebView } from './webView'

/**
 * Opens a web address in the phone's browser, or a "tel:" address in its dialler. Returns false for every other
 * kind of address: they come from articles and notices, and must not start other apps or scripts.
 */
export function openLink(address: string): boolean {
  const link = address.trim()
  if (/^https?:\/\/[^/]/i.test(link)) {
    if (onPhone) openWebView(link).catch((failure) => console.warn('The link did not open', failure))
    else window.open(link, '_blank', 'noopener')
    return true
  }
  const number = /^tel:([\d+*#,;() -]+)$/i.exec(link)?.[1]
  if (!number) return false
  void callNumber(number)
  return true
}

/** Hands a link into Douyin to the system. Returns false for any address that could start another app or a script. */
export function openInDouyin(address: string): boolean {
  const url = address.trim()
  if (!/^(snssdk1128:|https?:\/\/[^/])/i.test(url)) return false
  const opening = onPhone
    ? AppLauncher.openUrl({ url })
    : import('./simulated/otherApp').then(({ openOtherApp }) => openOtherApp('抖音', url))
  opening.catch((failure) => console.warn('The link did not open', failure))
  return true
}

/** Opens the dialler with the number filled in; the user decides to call. */
export async function callNumber(number: string) {
  const dialled = number.replace(/[^\d+*#,;]/g, '')
  if (onPhone) await AppLauncher.openUrl({ url: `tel:${dialled.replace(/#/g, '%23')}` })
  else await (await import('./simulated/otherApp')).openOtherApp('拨号', dialled)
}
