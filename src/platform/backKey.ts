import { App } from '@capacitor/app'
import { onPhone } from './device'

/**
 * Answers the back key of Android phones; the phone then does nothing of its own. In a browser the back button
 * moves through the history, which the page stack follows by itself. Returns the function that ends the listening.
 */
export function onBackKey(answer: () => void): () => void {
  if (!onPhone) return () => {}
  const listening = App.addListener('backButton', answer)
  return () => void listening.then((listener) => listener.remove())
}
