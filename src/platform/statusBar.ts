import { StatusBar, Style } from '@capacitor/status-bar'
import { device, onPhone } from './device'

/** The colour of the clock and signs above the page: dark ones on a light page. */
export async function setStatusBar(signs: 'dark' | 'light') {
  // The plug-in names the style after the page, not after the signs.
  if (onPhone) await StatusBar.setStyle({ style: signs === 'dark' ? Style.Light : Style.Dark })
}

/** Android's view does not tell its page how far the status bar reaches into it: there the page begins below the bar. */
export async function startBelowStatusBar() {
  if (onPhone && device.platform === 'android') await StatusBar.setOverlaysWebView({ overlay: false })
}
