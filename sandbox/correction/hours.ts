import { dayText, timeText } from '../server/clock'
import { okByCode, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import type { Account } from '../world/people'
import { lastOwn } from './book'
import { officeOf } from './offices'

/** From and to. */
type Span = [string, string]

/** When the daily roll call is taken, and when it can be made up for. */
const hours = state('rollCallHours', (): { daily: Span; makeUp?: Span } => ({ daily: ['00:00', '24:00'] }))

/** The full hour that lies so many hours from this one, but today. */
function fullHour(hoursAway: number) {
  const hour = Number(timeText().slice(11, 13)) + hoursAway
  return `${String(Math.min(24, Math.max(0, hour))).padStart(2, '0')}:00`
}
const span = ([from, to]: [number, number]): Span => [fullHour(from), fullHour(to)]

/** What the panel can bring about at any time of the day, in hours from this one. */
const choices: Record<string, { daily: [number, number]; makeUp?: [number, number] }> = {
  可以点名: { daily: [-24, 24] },
  未到时间: { daily: [1, 3] },
  未到补点名时间: { daily: [-3, -1], makeUp: [1, 3] },
  补点名: { daily: [-3, -1], makeUp: [-1, 3] },
  已超时: { daily: [-3, -1] },
}
for (const [label, { daily, makeUp }] of Object.entries(choices)) {
  panelAction(`社矫点名：${label}`, () => {
    Object.assign(hours, { daily: span(daily), makeUp: makeUp && span(makeUp) })
    return `${label}：重新打开点名页后可见`
  })
}

/** How a roll call that comes now stands to the hours. */
export function punctuality() {
  const { daily, makeUp } = hours
  const minute = timeText().slice(11, 16)
  const isWithin = ([from, to]: Span) => from <= minute && minute < to
  if (isWithin(daily)) return 'in time'
  if (makeUp && isWithin(makeUp)) return 'made up for'
  return minute < (makeUp ?? daily)[0] ? 'early' : 'late'
}

/** Today's roll call, which is on record from the next minute on. */
function todaysRecord(account: Account) {
  const last = lastOwn(account)
  if (last?.checkrollDay !== dayText()) return null
  return { isRecord: last.endTime < timeText().slice(11, 16) ? 1 : 0, isUnusual: last.isUnusual }
}

export default operations({
  get_user_bind_rule: ({ caller }) => {
    const { daily, makeUp } = hours
    const rule = {
      rollCallStarttime: daily[0],
      rollCallEndtime: daily[1],
      isRemedy: makeUp ? 1 : 0,
      remedyStarttime: makeUp?.[0] ?? '',
      remedyEndtime: makeUp?.[1] ?? '',
    }
    return okByCode({
      mendCheckrollRule: officeOf(caller) ? [rule] : null,
      mendCheckrollAutoRecord: todaysRecord(caller),
    })
  },
})
