import { cpSync, rmSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { noteReady } from './measures.js'

/**
 * Prepares cold starts of a page, as on a phone: the browser starts with it, and finds what one earlier start has kept.
 * `use` is that earlier start. Only the page is timed: the browser's own start takes longer, and is not slowed down.
 */
export async function prepareStarts({ address, place, folder, browser, slowDown, use }) {
  rmSync(folder, { recursive: true, force: true })
  const context = await chromium.launchPersistentContext(folder, browser)
  await use(context.pages()[0])
  await context.close()

  return async function start() {
    const profile = `${folder}-again`
    rmSync(profile, { recursive: true, force: true })
    cpSync(folder, profile, { recursive: true })

    const context = await chromium.launchPersistentContext(profile, browser)
    const [page] = context.pages()
    await slowDown(page)
    await page.addInitScript(noteReady, place)
    // The page says so by itself: being asked would take it longer than many a thing that it does.
    const word = page.waitForEvent('console', (message) => message.type() === 'debug')
    await page.goto(address, { waitUntil: 'commit' })
    const ready = JSON.parse((await word).text())
    await context.close()
    return ready
  }
}
