import type { Page } from '@playwright/test'
import { sealed } from '../../src/core/store/sealed'

/** What the app has kept on a phone whose family has seen the first pictures and answered the first questions. */
const kept = { advertFlag: false, leadingFlag: false, ifguide: false, sx_xy: false }
const allowed = ['overlays', 'battery']

/** Not written again when the page is loaded anew, since the app goes on from there. */
export function usePhone(page: Page) {
  const entries = new Map([['simulated-allowances', JSON.stringify(allowed)]])
  const storage = sealed({
    setItem: (key: string, text: string) => entries.set(key, text),
  } as unknown as Storage)
  for (const [name, value] of Object.entries(kept)) storage.set(`store.${name}`, value)
  return page.addInitScript(
    (own) => {
      if (!location.host || localStorage.length) return
      for (const [key, text] of own) localStorage.setItem(key, text)
    },
    [...entries],
  )
}
