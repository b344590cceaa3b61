import type { Page } from '@playwright/test'

/**
 * A driver's "go back" visits every entry of the history; the browser's real button does not. Once Chromium has seen a
 * page add an entry with no tap since the page was loaded or last went back, the button passes over all entries of that
 * page, until the next tap. These two follow that rule, so that a journey fails where a person would leave the app.
 */
export const followTaps = (page: Page) =>
  page.addInitScript(() => {
    let tapped = false
    const on = (names: string[], run: () => void) => {
      for (const name of names) addEventListener(name, (event) => event.isTrusted && run(), true)
    }
    on(['mousedown', 'pointerup', 'touchend', 'keydown'], () => {
      tapped = true
      window.isPassedOver = false
    })
    on(['popstate'], () => {
      tapped = false
    })
    const push = history.pushState
    history.pushState = function (...entry) {
      if (!tapped) window.isPassedOver = true
      push.apply(this, entry)
    }
  })

export async function pressBackButton(page: Page) {
  if (await page.evaluate(() => window.isPassedOver)) {
    throw new Error(
      'The back button leaves the app here: a page was opened without a tap since the last step back',
    )
  }
  await page.goBack()
}

declare global {
  interface Window {
    isPassedOver?: boolean
  }
}
