import { dayText } from '../server/clock'
import { ok, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { lastOwn } from './book'
import { officeOf } from './offices'

const midnight = '00:00'
const dayEnd = '24:00'

/** Each holds at any hour, so that nobody has to wait for it. */
const phases = {
  open: { label: '可以点名', from: midnight, to: dayEnd },
  early: { label: '未到时间', from: dayEnd, to: dayEnd },
  between: { label: '未到补点名时间', from: midnight, to: midnight, makeUp: [dayEnd, dayEnd] },
  makeUp: { label: '补点名', from: midnight, to: midnight, makeUp: [midnight, dayEnd] },
  late: { label: '已超时', from: midnight, to: midnight },
} satisfies Record<string, { label: string; from: string; to: string; makeUp?: [string, string] }>

export const hours = state('rollCallHours', () => ({ phase: 'open' as keyof typeof phases }))

for (const [phase, { label }] of Object.entries(phases)) {
  panelAction(`社矫点名：${label}`, () => {
    hours.phase = phase as keyof typeof phases
    return `${label}：重新打开点名页后可见`
  })
}

function rule() {
  const { from, to, makeUp }: { from: string; to: string; makeUp?: string[] } = phases[hours.phase]
  const [remedyStarttime = '', remedyEndtime = ''] = makeUp ?? []
  return {
    rollCallStarttime: from,
    rollCallEndtime: to,
    isRemedy: makeUp ? 1 : 0,
    remedyStarttime,
    remedyEndtime,
  }
}

export default operations({
  get_user_bind_rule: ({ caller }) => {
    const last = lastOwn(caller)
    return ok({
      mendCheckrollRule: officeOf(caller) ? [rule()] : null,
      mendCheckrollAutoRecord: last?.checkrollDay === dayText() ? { ...last, isRecord: 1 } : null,
    })
  },
})
