import type { Page } from '@playwright/test'

/** Collects what no journey may cause: errors in the console, and requests that nobody answers or that lack a field. */
export function watchFaults(page: Page) {
  const faults: string[] = []
  page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
  page.on('console', (message) => {
    // The browser's own line for every failed request; a journey in bad weather has them by intent.
    const isNetwork = message.text().startsWith('Failed to load resource')
    if (message.type() === 'error' && !isNetwork) faults.push(message.text())
  })
  page.on('response', (reply) => {
    if (reply.status() === 501)
      faults.push(`Nobody answers ${reply.url()} ${reply.request().postData() ?? ''}`)
    if (reply.status() === 422) faults.push(`The request ${reply.url()} lacks ${reply.headers().lacks}`)
  })
  return faults
}
