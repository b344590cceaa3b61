import { test as base, expect } from '@playwright/test'
import { App } from './app'
import { followTaps } from './backButton'
import { watchFaults } from './faults'
import { type Server, startServer } from './server'
import { usePhone } from './usedPhone'

export { expect }

/** Each worker has a server with a world of its own, as on its first day when a journey begins. */
export const test = base.extend<{ app: App; server: Server; isNewPhone: boolean }, { ownServer: Server }>({
  /** With the advert, pictures and questions of a first start. */
  isNewPhone: [false, { option: true }],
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
  },
  baseURL: ({ ownServer }, use) => use(ownServer.address),
  app: async ({ page, isNewPhone, server: _ }, use) => {
    const faults = watchFaults(page)
    await followTaps(page)
    if (!isNewPhone) await usePhone(page)
    await page.goto('/')
    await use(new App(page))
    expect(faults).toEqual([])
  },
})
