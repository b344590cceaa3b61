import type { Page } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { expect } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'

export const at = (page: string) => `pages/meetingPackage/video_meeting/${page}` as Route
export const choose = (app: App, name: string) => app.top.getByRole('button', { name }).first().click()

const seeded = /^(booking-[1-6]|onSite-\d+)$/

interface Booking {
  id: string
  perinfoname: string
  appointdate: string
  status: string
  creuser: string
  familyinfoList: { name: string }[]
}

/** The bookings that this journey has made, the newest first. */
export const madeOf = async (server: Server) =>
  ((await server.look('bookings')) as Booking[]).filter(({ id }) => !seeded.test(id))

/** From the list of inmates to the page with the days. */
export async function walkQuickWay(app: App, relative: string) {
  await app.open(at('meeting_apply'))
  await app.tap('预约')
  await app.isAt(at('family_choose'))
  await choose(app, relative)
  await app.tap('下一步')
  await app.isAt(at('time_choose'))
}

/** Opens the confirmation and tells the start of the chosen slot as the server writes it. */
export async function readConfirmation(app: App) {
  await app.tap('提交')
  const text = await app.top.getByText(/^\d{4}年\d\d月\d\d日 /).innerText()
  const [, year, month, day, time] = /(\d+)年(\d+)月(\d+)日 (\d\d:\d\d)/.exec(text) ?? []
  return `${year}-${month}-${day} ${time}`
}

/** Sends what is chosen, and tells its start. */
export async function submitBooking(app: App) {
  const start = await readConfirmation(app)
  await app.tap('确认提交')
  return start
}

interface Refused {
  operation: string
  /** What people are told. */
  news: string | RegExp
  made?(server: Server): Promise<unknown[]>
  /** What the panel calls it, where others wait there. */
  about?: string
}

/** Sends what is to be confirmed. Its unit refuses it before an answer has come. */
export async function sendRefused(
  app: App,
  server: Server,
  { operation, news, made = madeOf, about }: Refused,
) {
  await server.weatherOnce('replyHanging', operation)
  await app.answer('确认提交')
  await expect.poll(() => made(server)).toHaveLength(1)
  await server.decide('拒绝', about)
  await app.pass(11)
  await expect(app.top.page().getByText(news)).toBeAttached()
}

/** The server hands out one of the demo family's bookings without its time. */
export const dropTimeOf = (page: Page, id: string) =>
  page.route(/myAppointment|getAppAppointDetail/, async (route) => {
    const reply = await route.fetch()
    const json = JSON.parse(await reply.text(), (_, value) =>
      value?.id === id ? { ...value, appointdate: undefined } : value,
    )
    await route.fulfill({ response: reply, json })
  })

/** For every empty list the server writes `null`, also where it otherwise sends all that it may. */
export const emptyListsAsNull = (page: Page) =>
  page.route(/\/server\/\d/, async (route) => {
    const response = await route.fetch()
    const body = (await response.text()).replace(/(?<=[:,[])\[\]/g, 'null')
    await route.fulfill({ response, body })
  })

/** From the rules to the result, for a family with one inmate at a prison that has nothing to say first. */
export async function bookFromRules(app: App, unit: string, inmate: string, relative: string) {
  await app.isAt(at('meeting_know'))
  await app.pass(4)
  await app.top.getByText('本人已知晓以上全部内容').click()
  await choose(app, '立即预约')
  await app.fill({ 请输入关键字: unit })
  for (const name of [unit, inmate, relative]) {
    await choose(app, name)
    await app.tap('下一步')
  }
  await submitBooking(app)
  await app.isAt(at('success'))
}
