/*
 * Keeps each family's counted days, such as reunions, anniversaries, birthdays and festivals, and
 * answers the app's requests to list, add, edit, pin and delete them. Input goes through written
 * and comes back out through shown, which works out what depends on today. Reductions bring a day
 * nearer: comingDate moves today forward by the reduced days, asks nextFrom for the next
 * occurrence and moves the answer back by as many, while daysOn shifts the asked date forward
 * before fallsOn sees it. At most one day of a family is pinned, with stick at '1'.
 */
import type { endpoints } from '../../src/features/days/countdown/endpoints'
import { speaksFully } from '../server/barely'
import { dayText, timeText } from '../server/clock'
import { type Data, needs, ok, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import type { Account } from '../world/people'
import { dateOf, daysBetween, inWords, newId, reminderTexts, shifted, solarDay, weekday } from './dates'
import { type DayKind, defaultCover } from './posters'
import { fallsOn, nextFrom, type Repeating } from './repeats'

interface Reduction {
  id: string
  reduceDay: number
  createTime: string
}

interface Day extends Repeating {
  id: string
  family: string
  title: string
  type: DayKind
  stick: string
  alarmClock: string
  reminderDate: string[]
  /** Empty for the picture of its kind. */
  coverUrl: string
  massage: string
  commutation: Reduction[]
  calendarId?: string
  iosCalendarId?: string
}

const days = state<Day[]>('countdownDays', () => [])

const daysOf = (family: Account) => days.filter((one) => one.family === family.id)

/**
 * Searches the caller's own days, so another family's id gets the same refusal as a missing one.
 * It throws, so callers can go straight on with the day it returns.
 */
function ownDay(caller: Account, id: unknown) {
  const found = daysOf(caller).find((one) => one.id === String(id))
  if (!found) throw refuse('该倒数日不存在或已删除')
  return found
}

/** By how many days a reunion has come nearer. */
const reducedBy = ({ commutation }: Day) => commutation.reduce((sum, { reduceDay }) => sum + reduceDay, 0)

/** The date that people count to. */
const comingDate = (day: Day) => shifted(nextFrom(day, shifted(dayText(), reducedBy(day))), -reducedBy(day))

const kinds: Record<DayKind, { group: string; message: string; titles: string[] }> = {
  1: {
    group: 'countdownday',
    message: '每过去一天，离团圆就近一天。',
    titles: ['距离探监', '距离团聚', '距离爸爸回家', '距离视频会见'],
  },
  2: {
    group: 'memorial',
    message: '谢谢你，一直都在。',
    titles: ['结婚纪念日', '第一次约会', '领证纪念日'],
  },
  3: {
    group: 'birthday',
    message: '你的生日，一直记在我们心里。',
    titles: ['爸爸生日', '妈妈生日', '宝宝生日', '亲爱的生日'],
  },
  4: { group: 'festival', message: '节日快乐，我们在家等你。', titles: [] },
}

/** What a birthday says of a person. */
function signsOf({ type, targetTime }: Day) {
  // The zodiac follows the lunar year: a birth on 15 January 2000 is still a Rabbit, as that lunar
  // year began in 1999.
  const birth = solarDay(targetTime)
  const year = birth.getLunarDay().getLunarMonth().getLunarYear()
  return type === '3'
    ? {
        zodiac: year.getSixtyCycle().getEarthBranch().getZodiac().getName(),
        constellation: `${birth.getConstellation()}座`,
      }
    : {}
}

/** The date by the calendar that the day does not follow. */
const otherDate = ({ isSolar }: Day, date: string) =>
  isSolar === '1' ? `农历${solarDay(date).getLunarDay().toString().split('年')[1]}` : inWords(date)

/** What every reply tells of a day, as it stands on a date. */
function shown(day: Day, server: string, date = comingDate(day)) {
  // The family's id stays out of the reply, and the fields listed after the spread replace stored
  // ones of the same name.
  const { family, ...own } = day
  return {
    ...own,
    coverUrl: day.coverUrl || defaultCover(server, day.type),
    targetTime: `${inWords(date)} ${weekday(date)}`,
    dayNumber: daysBetween(dayText(), date),
    commutationProcess: String(reducedBy(day)),
    reminderDate: reminderTexts(day.reminderDate),
    content: day.massage || kinds[day.type].message,
    chineseTime: otherDate(day, date),
    ...signsOf(day),
  }
}

/** One day of a family is pinned at a time. */
function pin(day: Day) {
  // The family's days are all cleared first, the given one included, so its own mark must be set
  // afterwards.
  for (const one of days) if (one.family === day.family) one.stick = '0'
  day.stick = '1'
}

/** The app sends numbers alone: what was there keeps its time. */
function reductions(sent: unknown[], before: Reduction[]) {
  // Each match is taken out of the copy, so equal numbers pair with different entries: with 30 and
  // 30 kept and 30, 30, 60 sent, two keep their id and time and the 60 is made anew.
  const left = [...before]
  return sent.map((days): Reduction => {
    const known = left.findIndex(({ reduceDay }) => reduceDay === Number(days))
    const [same] = known < 0 ? [] : left.splice(known, 1)
    return same ?? { id: newId(), reduceDay: Number(days), createTime: timeText() }
  })
}

/** What is kept of a day that is added or changed. */
function written(data: Data, before?: Day) {
  const number = Object.keys(data).find((name) => typeof data[name] === 'number')
  if (number) throw refuse(`${number}应为文本`)
  const targetTime = dateOf(data.targetTime)
  // An edit may leave the type out and keeps the earlier one; a new day without a type is refused
  // below.
  const type = data.type ?? before?.type
  if (!targetTime || !(type in kinds)) throw refuse('日期或类型不正确')
  // Dates compare as text here, and today still passes as a birthday.
  if (type === '3' && targetTime > dayText()) throw refuse('生日类型不能添加将来日期')
  const { title, isSolar, repetition, alarmClock, reminderDate, coverUrl = '', massage = '' } = data
  // Id, family and stick are left to the callers. Calendar ids survive an edit that omits them,
  // but an omitted commutation empties the list.
  return {
    title,
    type,
    targetTime,
    isSolar,
    repetition,
    alarmClock,
    reminderDate,
    coverUrl,
    massage,
    commutation: reductions(data.commutation ?? [], before?.commutation ?? []),
    calendarId: data.calendarId ?? before?.calendarId,
    iosCalendarId: data.iosCalendarId ?? before?.iosCalendarId,
  }
}

export function addDay(family: Account, data: Data) {
  const day: Day = { id: newId(), family: family.id, stick: '0', ...written(data) }
  days.push(day)
  if (data.stick === '1') pin(day)
  return day
}

/** A family's days that fall on a date, grouped by kind, as the app finds them by their place. */
export const daysOn = (family: Account, date: string, server: string) =>
  daysOf(family)
    .filter((day) => fallsOn(day, shifted(date, reducedBy(day))))
    .map((day) => shown(day, server, date))
    .sort((a, b) => a.type.localeCompare(b.type))

/** This service has a sign of its own for what it has saved. */
const saved = () => ok(undefined, { status: 200 })

const sent = 'title targetTime isSolar repetition stick alarmClock reminderDate coverUrl= massage='

export default operations<typeof endpoints>({
  homeMessage: ({ caller, server }) => {
    const pinned = daysOf(caller).find(({ stick }) => stick === '1')
    if (!pinned) return ok({ headPageCountDownDayDto: null })
    const { title, dayNumber, targetTime } = shown(pinned, server)
    return ok({ headPageCountDownDayDto: { title, dayNumber, dateTimeFormat: targetTime } })
  },

  getAllCountDownDay: ({ caller, server }) => {
    // Once sorted, day numbers 5, -2, 0 and -9 stand as 0, 5, -9, -2.
    const all = daysOf(caller).map((day) => shown(day, server))
    // What comes next stands first, what has passed last.
    all.sort((a, b) => Number(a.dayNumber < 0) - Number(b.dayNumber < 0) || a.dayNumber - b.dayNumber)
    // The pinned day is sent apart, so the lists leave it out. Every kind still gets its list,
    // even an empty one.
    const others = all.filter(({ stick }) => stick !== '1')
    const lists = Object.entries(kinds).map(([kind, { group }]) => [
      group,
      others.filter(({ type }) => type === kind),
    ])
    return ok({
      countDownDayPageDtoMap: Object.fromEntries(lists),
      stickCountDownDay: all.find(({ stick }) => stick === '1') ?? null,
    })
  },

  selectEdit: needs('id', ({ data, caller, server }) => {
    const day = ownDay(caller, data.id)
    const time = inWords(day.targetTime)
    // Passing the stored date keeps the next occurrence from ending up in the edit form.
    const { id, type, ...others } = shown(day, server, day.targetTime)
    if (speaksFully) return ok({ id, type, ...others, time })
    // Drops the zero before a single digit of month or day: 2024年03月05日 becomes 2024年3月5日, while
    // 10月 and 20日 stay. This shorter reply also lacks id and type.
    return ok({ ...others, time: time.replace(/0(?=\d[月日])/g, '') })
  }),

  addCountdownDay: needs(`type ${sent}`, ({ data, caller }) => {
    addDay(caller, data)
    return saved()
  }),

  saveEdit: needs(`id ${sent}`, ({ data, caller }) => {
    const day = ownDay(caller, data.id)
    // Changes the object in place, so id, family and position in the list stay. The pin is dropped
    // unless the edit sends stick '1' again.
    Object.assign(day, written(data, day), { stick: '0' })
    if (data.stick === '1') pin(day)
    return saved()
  }),

  stickOne: needs('id', ({ data, caller, server }) => {
    const day = ownDay(caller, data.id)
    pin(day)
    return okByCode(shown(day, server))
  }),

  deleteCdDay: needs('id', ({ data, caller }) => {
    // For an unknown id ownDay throws before splice runs; an index of -1 would delete the last day
    // in the list.
    days.splice(days.indexOf(ownDay(caller, data.id)), 1)
    return okByCode()
  }),

  /** Whoever has no more than a pinned day and another is still finding the way. */
  isNewUser: ({ caller }) => okByCode(daysOf(caller).length < 3),

  getAssistantDayDetail: needs('year mouth day type', ({ data, caller, server }) => {
    const date = dateOf([data.year, data.mouth, data.day].join('-'))
    if (!date) return refuse('日期不正确')
    return ok(daysOn(caller, date, server).filter(({ type }) => type === data.type))
  }),

  titleSuggestions: needs('type', ({ data }) => {
    // Here the type is a group name such as 'memorial', not the kind's number; an unknown one
    // gives an empty list.
    const { titles = [] } = Object.values(kinds).find(({ group }) => group === data.type) ?? {}
    return okByCode(titles.map((title) => ({ title })))
  }),
})
