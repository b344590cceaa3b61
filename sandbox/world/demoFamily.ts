import './demoUnits'
import { asAt, dayText, now } from '../server/clock'
import { recordCall } from './calls'
import { link } from './links'
import { type Account, addInmate, addRelative, demoAccount } from './people'
import { noteTopUp, topUp } from './topUps'

/** The family that everybody tries first. Features give it records of their own by these ids. */
export const demoFamily = { id: 'family-1', inmate: '4401000123', syoufk: 'jy-qingshan' }

/** Calls and top-ups of this month, the last, and some of an earlier year. They leave 50 yuan for video, 20 for voice and 15 for letters. */
function phoneSoFar(mother: Account) {
  const today = Number(dayText().slice(8))
  /** On a day of this month, but today at the latest; 0 is the last day of the month before. */
  const on = (day: number, job: () => unknown) =>
    asAt(now().getTime() - Math.max(0, today - day) * 24 * 3600_000, job)

  on(-400, () => topUp(mother, { video: 10 }))
  for (const day of [-399, -390]) on(day, () => recordCall(mother, demoFamily.syoufk, 300))
  on(-24, () => noteTopUp(mother, { video: 47, voice: 3 }, { status: 2 }))
  on(-23, () => topUp(mother, { video: 47, voice: 3 }))
  for (let day = -22; day < 0; day++) on(day, () => recordCall(mother, demoFamily.syoufk, 120))
  on(2, () => recordCall(mother, demoFamily.syoufk, 180))
  on(5, () => recordCall(mother, demoFamily.syoufk, 600, { type: 2 }))
  on(6, () => topUp(mother, { video: 50 }))
  on(7, () => topUp(mother, { voice: 20 }))
  on(8, () => topUp(mother, { letter: 15 }))
}

demoAccount(
  {
    id: demoFamily.id,
    phone: '13800138000',
    name: '王秀兰',
    about: '通话、信件、家信、优惠券和收益，样样都有',
    idcard: '440106196803120028',
    address: '广东省广州市天河区和平路12号',
    agreed: ['aiphone'],
  },
  (mother) => {
    const { inmate: code, syoufk } = demoFamily
    const son = addInmate({ code, name: '李明', idcard: '440106199005170036', syoufk, area: '三监区' })
    addRelative(son, '父母', mother)
    addRelative(son, '父母', { name: '李国华', idcard: '440106196601050011', phone: '13800138010' })
    addRelative(son, '配偶', { name: '周婷', idcard: '440106199109090022', phone: '13800138011' })
    addRelative(son, '兄弟姐妹', { name: '李静', idcard: '440106199403030049', phone: '13800138012' })
    link(mother, syoufk)
    phoneSoFar(mother)
  },
)
