import { Browser } from '@capacitor/browser'

interface View {
  onClosed?: () => void
  /** Before that, a closing that the phone reports is still the last view's. */
  isUp: boolean
  since: number
}

/** Milliseconds. Android closes a view that is opened once more, as people do who tap twice. */
const settlingTime = 1000

let shown: View | undefined
let isListening = false

/**
 * Phones only: shows a page of the web in the system's own view, over the app. In a frame of ours it could reach the
 * phone's abilities and all that the app keeps. `onClosed` is called when people close the view, not when the app does.
 */
export async function openWebView(address: string, onClosed?: () => void) {
  // iPhones take no address with Chinese letters or blanks in it.
  const url = new URL(address).href
  if (shown && Date.now() - shown.since < settlingTime) return
  const view: View = { onClosed, isUp: false, since: Date.now() }
  shown = view
  if (!isListening) void Browser.addListener('browserFinished', closedByPeople)
  isListening = true
  await Browser.open({ url })
  view.isUp = true
  // It could not be closed while it was still coming up.
  if (!shown) close()
}

export function closeWebView() {
  if (shown) close()
  shown = undefined
}

const close = () => void Browser.close().catch(() => {})

function closedByPeople() {
  if (!shown?.isUp) return
  const { onClosed } = shown
  shown = undefined
  onClosed?.()
}
