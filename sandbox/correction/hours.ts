import { dayText } from '../server/clock'
import { ok, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { lastOwn, shown } from './book'
import { officeOf } from './offices'

const never = ['24:00', '24:00']
const over = ['00:00', '00:00']
const allDay = ['00:00', '24:00']

/** When the daily roll call is taken, and when it can be made up for. Each phase lasts all day: nobody waits for it. */
const phases = {
  open: { label: '可以点名', daily: allDay },
  early: { label: '未到时间', daily: never },
  between: { label: '未到补点名时间', daily: over, makeUp: never },
  makeUp: { label: '补点名', daily: over, makeUp: allDay },
  late: { label: '已超时', daily: over },
} satisfies Record<string, Phase>

interface Phase {
  label: string
  daily: string[]
  makeUp?: string[]
}

export const hours = state('rollCallHours', () => ({ phase: 'open' as keyof typeof phases }))

for (const [phase, { label }] of Object.entries(phases)) {
  panelAction(`社矫点名：${label}`, () => {
    hours.phase = phase as keyof typeof phases
    return `${label}：重新打开点名页后可见`
  })
}

function rule() {
  const { daily, makeUp }: Phase = phases[hours.phase]
  return {
    rollCallStarttime: daily[0],
    rollCallEndtime: daily[1],
    isRemedy: makeUp ? 1 : 0,
    remedyStarttime: makeUp?.[0] ?? '',
    remedyEndtime: makeUp?.[1] ?? '',
  }
}

export default operations({
  get_user_bind_rule: ({ caller }) => {
    const last = lastOwn(caller)
    return ok({
      mendCheckrollRule: officeOf(caller) ? [rule()] : null,
      mendCheckrollAutoRecord: last?.checkrollDay === dayText() ? { ...shown(last), isRecord: 1 } : null,
    })
  },
})
