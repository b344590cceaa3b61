import type { Server as HttpServer, ServerResponse } from 'node:http'
import type { Page, Request } from '@playwright/test'

/** Not files and pictures, which no time-out ends; nor what the weather has sent to another host, to hang there. */
const isCall = (url: string) => /^http:\/\/localhost:\d+\/server\/(?!panel\/|files\/|pictures\/)/.test(url)

/** A screen, or home's reminders: what is on its way asks its questions as it arrives. */
const isCode = (url: string) => /^http:\/\/localhost:\d+\/assets\/.*\.(js|css)$/.test(url)

/** The calls that a page has sent and has not seen the end of. */
export function callsOnTheirWay(page: Page) {
  const calls = new Set<Request>()
  page.on('request', (request) => (isCall(request.url()) || isCode(request.url())) && calls.add(request))
  page.on('requestfinished', (request) => calls.delete(request))
  page.on('requestfailed', (request) => calls.delete(request))
  // The browser does not tell the end of those that a reload has cut off.
  page.on('request', (request) => {
    const isReload = request.isNavigationRequest() && request.frame() === page.mainFrame()
    if (isReload) page.once('framenavigated', () => calls.clear())
  })
  return calls
}

/** The calls that a server has received and has not answered. */
export function callsUnanswered(server: HttpServer) {
  const calls = new Set<ServerResponse>()
  server.prependListener('request', (request, response) => {
    if (!isCall(`http://${request.headers.host}${request.url}`)) return
    calls.add(response)
    response.on('close', () => calls.delete(response))
  })
  return calls
}
