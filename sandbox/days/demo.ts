/*
 * Announces the countdown days and the calendar with a banner and fills them for the demo family.
 * Entries go through addDay and addNote, the functions the features export, under the account that
 * demoFamily names. Most dates are counted from the current day, so that some lie ahead and some
 * behind whenever the demo begins; anniversaries and festivals have fixed dates and repeat.
 */
import { dayText } from '../server/clock'
import { onFirstDay } from '../server/state'
import { addBanners } from '../world/banners'
import { demoFamily } from '../world/demoFamily'
import { accounts } from '../world/people'
import { addDay } from './countdown'
import { addNote } from './notepad'

addBanners({
  'countdown-days': {
    columns: ['appBannerColumn'],
    rank: 12,
    title: '倒数日和日历',
    leadsTo: '/components/c-calendar/calendarTabBar',
    wide: {
      lines: ['离团圆', '还有几天？'],
      note: '倒数日、农历生日和记事本',
      picture: 'family',
      look: 'dawn',
    },
  },
})

const once = { repetition: '0' }
const monthly = { repetition: '1' }
const yearly = { repetition: '2' }
const lunar = { isSolar: '0' }

onFirstDay('demo days', () => {
  // The account must exist: addNote reads its id at once and would fail on undefined.
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  const day = (type: string, title: string, targetTime: string, own: object) =>
    addDay(mother, {
      type,
      title,
      targetTime,
      isSolar: '1',
      alarmClock: '1',
      reminderDate: ['0', '3'],
      ...own,
    })

  // The reductions of 60 and 30 bring 502 days down to 412.
  day('1', '明明回家', dayText(502), {
    ...once,
    stick: '1',
    commutation: [60, 30],
    massage: '等你回来，我们去江边走走。',
  })
  day('1', '给明明写信', dayText(), monthly)
  day('1', '去看明明', dayText(6), once)
  day('2', '明明拿到焊工证', dayText(-47), once)
  day('2', '结婚纪念日', '1988-10-01', yearly)
  // The date is a solar one even for a lunar birthday. It is turned into its lunar month and day
  // when repeats are looked for, so in 2026 it falls on 8 June.
  day('3', '明明生日', '1990-05-17', { ...yearly, ...lunar })
  day('3', '国华生日', '1966-01-05', yearly)
  day('4', '春节', '2026-02-17', { ...yearly, ...lunar })
  day('4', '劳动节', '2026-05-01', yearly)

  const note = (title: string, days: number, from: string, until: string, own: object = {}) =>
    addNote(mother, {
      title,
      startTime: `${dayText(days)} ${from}`,
      endTime: `${dayText(days)} ${until}`,
      repetition: '0',
      reminder: ['0', '3'],
      allDay: '0',
      ...own,
    })
  note('准备会见要带的东西', 0, '19:00', '20:00', {
    content: '身份证、户口本，还有明明的眼镜度数。',
    site: '家里',
  })
  note('给律师回电话', -1, '10:00', '10:30')
  note('社区家属座谈会', 5, '00:00', '23:59', { allDay: '1', site: '和平路社区活动室', reminder: ['14'] })
  // Weekly from 20 days ago, so it fell 20, 13 and 6 days ago and comes next tomorrow.
  note('量血压', -20, '08:00', '08:10', { repetition: '3', reminder: [] })
})
