import type { CreateEventOptions } from '@ebarooni/capacitor-calendar'
import type { Page } from '@playwright/test'

/** What stands in the phone's own calendar. */
export const phoneCalendar = (page: Page): Promise<(CreateEventOptions & { id: string })[]> =>
  page.evaluate(() => JSON.parse(localStorage.getItem('simulated-calendar') ?? '[]'))

/** The dates on which the phone rings for a day. */
export const datesInPhone = async (page: Page, title: string) =>
  (await phoneCalendar(page))
    .filter((event) => event.title === title)
    .map(({ startDate }) => new Date(startDate!).toISOString().slice(0, 10))

/** The phone asks for the calendar and is told no, or yes again. */
export const allowCalendar = (page: Page, isAllowed: boolean) =>
  page.evaluate(
    (list) => localStorage.setItem('simulated-allowances', list),
    isAllowed ? '[]' : '["calendar"]',
  )
