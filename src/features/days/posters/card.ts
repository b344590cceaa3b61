import type { CountDownDay } from '@/features/days/countdown'
import { countWords, dateWords } from '@/features/days/lunar'

/** What the server tells of a day beside what people have entered. */
export interface ToldDay extends CountDownDay {
  content?: string | null
  chineseTime?: string | null
  zodiac?: string | null
  constellation?: string | null
}

/** A day as its card and its posters show it. */
export interface CountdownCard extends ToldDay {
  /** With the words that lead to the number below it: "妈妈的生日还有". */
  allTitle: string
  /** How many days, also of those that have passed. */
  dayString: string
  /** Says whether the day is past, here or to come. */
  colour: string
  /** The same, dark enough to lie beneath white letters. */
  band: string
}

const colours = {
  past: { colour: '#ff9212', band: '#b65c00' },
  today: { colour: '#ff6e66', band: '#e0463e' },
  ahead: { colour: '#00beff', band: '#0a72c4' },
}

export function cardOf(day: ToldDay): CountdownCard {
  const { when = 'ahead', word, count } = countWords(day.dayNumber)
  return {
    ...day,
    allTitle: day.title + word + (when === 'today' ? count : ''),
    dayString: when === 'today' ? '0' : count,
    targetTime: dateWords(day),
    ...colours[when],
  }
}
