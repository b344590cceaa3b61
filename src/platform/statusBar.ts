import { StatusBar, Style } from '@capacitor/status-bar'
import { onPhone } from './device'

/** The colour of the clock and signs above the page: dark ones on a light page. */
export async function setStatusBar(signs: 'dark' | 'light') {
  // The plug-in names the style after the page, not after the signs.
  if (onPhone) await StatusBar.setStyle({ style: signs === 'dark' ? Style.Light : Style.Dark })
}
