import type { Page } from '@playwright/test'
import type { App } from '../support/app'
import type { Server } from '../support/server'

/** The family's other phone adds a day that comes every year. */
export async function addElsewhere(
  server: Server,
  day: Record<'type' | 'title' | 'targetTime' | 'isSolar', string> & { calendarId?: string },
) {
  const [{ family }] = await server.look('countdownDays')
  const others = {
    repetition: '2',
    stick: '0',
    alarmClock: '1',
    reminderDate: ['0'],
    coverUrl: '',
    massage: '',
  }
  await server.askElsewhere(family, 'tamsel-calendar/app/countDownDay/add', { ...others, ...day })
}

/** Swipes a card aside and taps one of the buttons behind it. */
export async function chooseOnCard(app: App, title: string, button: string) {
  const card = app.top.getByRole('button', { name: title })
  await card.scrollIntoViewIfNeeded()
  await app.hasArrived()
  const { y, height } = (await card.boundingBox())!
  await app.drag(y + height / 2, [300, 250, 200, 100])
  await app.top.locator('.van-swipe-cell', { hasText: title }).getByRole('button', { name: button }).click()
}

/** Turns the wheels of the open picker to these entries, one after the other. */
export async function turnTo(page: Page, ...entries: string[]) {
  for (const entry of entries) await page.getByRole('dialog').getByText(entry, { exact: true }).click()
}
