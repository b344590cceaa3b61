/*
 * Handles signing in once a day, the gold for it and the rewards for long runs. No streak is
 * stored: it is counted each time from the dates of the sign-in movements kept in ./gold, and both
 * the seven-day row and the long rules build on that count. The one list kept here holds the ids
 * of people who want a reminder.
 */
import { asAt, dayText, now } from '../../server/clock'
import { needs, ok, okByCode, operations, refuse } from '../../server/operations'
import { onFirstDay, state } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { served } from '../../world/files'
import { type Account, accounts } from '../../world/people'
import { inWords } from '../dates'
import { activityId, goldOf, move, movementsOf } from './gold'

const signing = 'signing in'
/**
 * Indexed by the days already signed in the current seven; after the 40 of the seventh day it
 * starts over at 5.
 */
const dayGold = [5, 5, 10, 10, 15, 15, 40]
const longRules = [
  { id: 'rule-3', longDay: 3, gold: 20 },
  { id: 'rule-7', longDay: 7, gold: 50 },
  { id: 'rule-30', longDay: 30, gold: 300 },
]

const withReminder = state<string[]>('signInReminders', () => [demoFamily.id])

const signedDays = (account: Account) =>
  movementsOf(account, signing).map(({ drawTime }) => drawTime.slice(0, 10))

/** How many days without a gap, up to today or, until today is signed, yesterday. */
function daysInARow(account: Account) {
  const days = signedDays(account)
  const first = days.includes(dayText()) ? 0 : 1
  let count = 0
  // Walks back a day at a time until a date is missing: signed 1, 2 and 4 days ago, with today
  // open, gives 2.
  while (days.includes(dayText(-first - count))) count++
  return count
}

/** How many of the current seven are signed. */
function daysOfSeven(account: Account) {
  const count = daysInARow(account)
  const isWholeToday = count > 0 && signedDays(account).includes(dayText())
  // With today signed, the seventh day in a row gives 7 and so a full row, and the eighth gives (7
  // % 7) + 1 = 1. While today is open, 7 % 7 = 0.
  return isWholeToday ? ((count - 1) % 7) + 1 : count % 7
}

/** Answers false when the day is signed already. */
function signIn(account: Account) {
  if (signedDays(account).includes(dayText())) return false
  move(account, dayGold[daysOfSeven(account)]!, signing, '每日签到')
  return true
}

onFirstDay('demo gold', () => {
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  // Oldest first, since each amount depends on earlier dates. The gap after day 40 starts the row
  // anew, and today is left open with 40 gold to earn.
  for (const days of [41, 40, 6, 5, 4, 3, 2, 1])
    asAt(now().getTime() - days * 24 * 3600_000, () => signIn(mother))
})

const entrance = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 102 121">
<g transform="translate(51 46) scale(.84)"><circle r="50" fill="#f08c1e"/><circle r="42" fill="#ffc445"/><path d="M0-24 24 0 0 24-24 0z" fill="#fff3d6"/></g>
<rect x="5" y="76" width="92" height="42" rx="21" fill="#b3500a"/>
<text x="51" y="106" font-family="sans-serif" font-size="28" font-weight="700" fill="#fff" text-anchor="middle">签到</text></svg>`

const cover = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 520">
<defs><linearGradient id="ground" x2="0" y2="1"><stop stop-color="#ffd9b3"/><stop offset="1" stop-color="#f4f7fb"/></linearGradient></defs>
<rect width="750" height="520" fill="url(#ground)"/><g fill="#fff" opacity=".3"><circle cx="750" r="270"/><circle cx="750" r="170"/></g><circle cx="750" r="84" fill="#ffc98a"/></svg>`

export default operations({
  siginActivity: ({ server }) =>
    okByCode({
      id: activityId,
      name: '每日签到',
      enterImg: served(server, 'sign-in-entrance', () => entrance),
      coverImg: served(server, 'sign-in-cover', () => cover),
      status: 'ON',
    }),

  userSign: needs('activityId', ({ caller }) => {
    const signStatus = signIn(caller) ? 1 : 2
    // Counted after signIn, so today's sign-in can complete a rule; seven in a row give rule-3 and
    // rule-7.
    const reached = longRules.filter(({ longDay }) => longDay <= daysInARow(caller))
    return okByCode({ signStatus, longIds: reached.map(({ id }) => id) })
  }),

  signList: needs('id', ({ caller }) => {
    const signed = daysOfSeven(caller)
    return okByCode({
      activitySigns: dayGold.map((gold, at) => ({
        name: `第${at + 1}天`,
        gold,
        isDraw: at < signed ? 'Y' : 'N',
      })),
      activityLongSigns: longRules.map((rule) => ({ ...rule, name: '额外奖励' })),
    })
  }),

  userGold: ({ caller }) =>
    okByCode({ gold: goldOf(caller), signWarn: withReminder.includes(caller.id) ? 'Y' : 'N' }),

  signWarn: needs('signWarn', ({ caller, data }) => {
    const others = withReminder.filter((id) => id !== caller.id)
    // Rewritten in place because the list is a shared constant; sending Y twice still leaves one
    // entry.
    withReminder.splice(0, withReminder.length, ...others, ...(data.signWarn === 'Y' ? [caller.id] : []))
    return okByCode('')
  }),

  signCalendar: needs('activityId', ({ caller }) =>
    okByCode(signedDays(caller).map((day) => ({ signTimeFormat: inWords(day) }))),
  ),

  longSign: needs('activityId ruleId', ({ caller, data }) => {
    const rule = longRules.find(({ id }) => id === data.ruleId)
    const days = daysInARow(caller)
    if (!rule || rule.longDay > days) return refuse('连续签到天数不足')
    // The run's length sets how far back a claim blocks another, so one from before a long gap no
    // longer does.
    const isClaimed = movementsOf(caller, rule.id).some(({ drawTime }) => drawTime > dayText(-days))
    if (isClaimed) return ok('', { code: 601, message: '该奖励已领取' })
    move(caller, rule.gold, rule.id, `连续签到${rule.longDay}天奖励`)
    return okByCode('')
  }),
})
