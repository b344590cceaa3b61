/*
 * Answers the calendar's questions about a date by gathering what other modules keep: counted
 * days, notes, articles, video visits and the lunar calendar. What the app sends goes through
 * dateOf first, and a date it cannot read is refused before anything is looked up.
 */
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { bookingsOf } from '../visits/video/lifecycle'
import type { Account } from '../world/people'
import { articlesOn } from './articles'
import { daysOn } from './countdown'
import { dateOf, shifted, solarDay } from './dates'
import { notesOn } from './notepad'

/**
 * Bookings count with status Y alone; characters 11 to 15 of appointdate give the hour and minute
 * for the title.
 */
const remindersOn = (family: Account, date: string) =>
  bookingsOf(family)
    .filter(({ status, appointdate }) => status === 'Y' && appointdate.startsWith(date))
    .map(({ appointdate, perinfoname }) => ({
      titleNumber: `${appointdate.slice(11, 16)} 与${perinfoname}视频会见`,
    }))

export default operations({
  /** The days of a month on which a family has something. */
  isHaveData: needs('year mouth', ({ data, caller, server }) => {
    const first = dateOf(`${data.year}-${data.mouth}-1`)
    if (!first) return refuse('日期不正确')
    // Thirty-one days from the first can run into the next month: from February 2023 they reach 3
    // March, so the filter compares year and month.
    const dates = Array.from({ length: 31 }, (_, days) => shifted(first, days))
    const own = dates.filter(
      (date) =>
        date.slice(0, 7) === first.slice(0, 7) &&
        (daysOn(caller, date, server).length || notesOn(caller, date).length),
    )
    return ok(own.map((date) => Number(date.slice(8))))
  }),

  articleList: needs('year mouth day', ({ data, caller, server }) => {
    const date = dateOf(`${data.year}-${data.mouth}-${data.day}`)
    if (!date) return refuse('日期不正确')
    return okByCode({
      countDownDayHelperDtos: daysOn(caller, date, server),
      notePadHelperDtos: notesOn(caller, date),
      articleHelperDtos: articlesOn(date),
      systemHelperDtos: remindersOn(caller, date),
    })
  }),

  getAlmanac: needs('dateTime', ({ data }) => {
    const date = dateOf(data.dateTime)
    if (!date) return refuse('日期不正确')
    const lunarDay = solarDay(date).getLunarDay()
    return okByCode({ yi: lunarDay.getRecommends().map(String), ji: lunarDay.getAvoids().map(String) })
  }),
})
