export { dayLabel, festivalDates, festivalsOf } from './festivals'
export {
  cDay,
  cyclical,
  lunar2solar,
  lunarMonth,
  monthDays,
  solar2lunar,
} from './lunarDate'
export { countWords, dateWords } from './words'
