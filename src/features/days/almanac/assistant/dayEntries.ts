/*
 * Asks the calendar service and the almanac for what belongs to a date or a month, and turns the
 * answers into lists that can be shown. `partsOf` takes the dates apart for the requests, since
 * neither service is sent the padded form that the app uses.
 */
import { askCalendar, askResult, endpointTable, orderCalendar, rowsOf } from '@/core/server'
import { withTextCodes } from '@/features/days/phoneEvents'

export interface CountdownEntry {
  id: string
  type: string
  title: string
  dayNumber: number
}

interface EntriesReply {
  countDownDayHelperDtos?: CountdownEntry[]
  notePadHelperDtos?: { id: string; title: string; isLate: boolean }[]
  /** `isShow` marks one that was read. */
  articleHelperDtos?: { id: string; title: string; isShow: boolean }[]
  systemHelperDtos?: { titleNumber: string }[]
}

/** The service takes the parts of a date without leading zeros. */
const partsOf = (date: string) => {
  // "2024-07-06" becomes 2024, 7 and 6. `mouth` is the name under which the month is sent.
  const [year, mouth, day] = date.split('-').map(Number)
  return { year, mouth, day }
}

/** What a day like "2024-07-06" holds. */
export async function entriesOf(date: string) {
  const { result: found } = await orderCalendar<EntriesReply | null>(endpointTable.articleList, partsOf(date))
  return {
    date,
    days: rowsOf(found?.countDownDayHelperDtos).map(withTextCodes),
    notes: rowsOf(found?.notePadHelperDtos),
    articles: rowsOf(found?.articleHelperDtos),
    reminders: rowsOf(found?.systemHelperDtos).map(({ titleNumber }) => ({ title: titleNumber })),
  }
}

/** The days of a month on which the family has something. */
export async function busyDaysOf(month: string) {
  // A month like "2024-07" has no third part, so `day` is undefined here and is left out of the
  // wish.
  const { year, mouth } = partsOf(month)
  const wish = { year: `${year}`, mouth: `${mouth}` }
  const days = await askCalendar<number[]>(endpointTable.isHaveData, wish, 'POST')
  // Day 6 of "2024-07" becomes "2024-07-06" again, the form of the app's other dates.
  return rowsOf(days).map((day) => `${month}-${`${day}`.padStart(2, '0')}`)
}

export interface Advice {
  /** What the almanac recommends. */
  yi: string
  ji: string
}

export async function adviceFor(date: string): Promise<Advice> {
  // Relies on the order of the keys in `partsOf`: "2024-07-06" is asked for as "2024-7-6".
  const dateTime = Object.values(partsOf(date)).join('-')
  const found = await askResult<Partial<Record<keyof Advice, string[]>> | null>(
    endpointTable.getAlmanac,
    { dateTime },
    { method: 'GET' },
  )
  // At most three texts, with a space between them.
  const few = (texts?: string[] | null) => rowsOf(texts).slice(0, 3).join(' ')
  return { yi: few(found?.yi), ji: few(found?.ji) }
}
