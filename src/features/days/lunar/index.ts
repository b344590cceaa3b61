export {
  cDay,
  cyclical,
  type LunarDateInfo,
  lunar2solar,
  lunarMonth,
  monthDays,
  solar2lunar,
  sTerm,
} from './lunarDate'
