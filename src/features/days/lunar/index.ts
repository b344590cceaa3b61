export { dayLabel, festivalDates, missesFestival, nextFestival } from './festivals'
export {
  cDay,
  cyclical,
  lunar2solar,
  lunarMonth,
  lunarOf,
  monthDays,
  solar2lunar,
} from './lunarDate'
export { countWords, dateWords } from './words'
