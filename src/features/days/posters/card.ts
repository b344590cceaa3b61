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
}

const colours: Record<string, string> = { 就是: '#e0463e', 已经: '#b65c00', 还有: '#0a72c4' }

export function cardOf(day: ToldDay): CountdownCard {
  const { word, count, unit } = countWords(day.dayNumber)
  return {
    ...day,
    allTitle: day.title + word + (unit ? '' : count),
    dayString: unit ? count : '0',
    targetTime: dateWords(day),
    colour: colours[word]!,
  }
}
