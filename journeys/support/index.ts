import { test as base, expect } from '@playwright/test'
import { App, minute } from './app'
import { followTaps } from './backButton'
import { watchFaults } from './faults'
import { enlargeLetters } from './largeLetters'
import { type Server, startServer } from './server'
import { usePhone } from './usedPhone'

export { day, minute } from './app'
export { expect }

/** When every journey begins, by the phone and by the server. */
export const testTime = Date.parse(process.env.TEST_TIME!)

/** "2027-07" is the month after that by China's calendar, and with -1 the one before. */
export function monthFrom(offset: number) {
  const inChina = new Date(testTime + 8 * 60 * minute * 1000)
  inChina.setUTCMonth(inChina.getUTCMonth() + offset, 1)
  return inChina.toISOString().slice(0, 7)
}

interface Start {
  /** With the advert, pictures and questions of a first start. */
  isNewPhone: boolean
  /** A demo account, by its owner's name or its number. */
  signedInAs: string
  /** How many times larger the phone's settings make all letters. */
  letters: number
}

/** Each worker has a server with a world of its own, as on its first day when a journey begins. */
export const test = base.extend<Start & { app: App; server: Server }, { ownServer: Server }>({
  isNewPhone: [false, { option: true }],
  signedInAs: ['', { option: true }],
  letters: [Number(process.env.LETTERS) || 1, { option: true }],
  ownServer: [
    // biome-ignore lint/correctness/noEmptyPattern: the driver reads from the pattern what a fixture needs.
    async ({}, use) => {
      const server = await startServer()
      await use(server)
      await server.stop()
    },
    { scope: 'worker' },
  ],
  server: async ({ ownServer }, use) => {
    await ownServer.reset()
    await use(ownServer)
    const { only } = await ownServer.look('weather')
    expect(only, 'No request has met the weather that was meant for this operation').toBe('')
  },
  baseURL: ({ ownServer }, use) => use(ownServer.address),
  app: async ({ page, server, isNewPhone, signedInAs, letters }, use) => {
    const faults = watchFaults(page)
    await followTaps(page)
    if (!isNewPhone) await usePhone(page)
    if (letters !== 1) await enlargeLetters(page, letters)
    // It runs like any clock until a journey moves it.
    await page.clock.install({ time: testTime })
    const app = new App(page, server, faults)
    await page.goto('/')
    if (signedInAs) await app.signInAs(signedInAs)
    await use(app)
    // A reply may be on its way to `editReplies` as the journey ends.
    await page.unrouteAll({ behavior: 'ignoreErrors' })
    expect(faults).toEqual([])
  },
})
