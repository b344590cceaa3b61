import { askCalendar, endpointTable, rowsOf } from '@/core/server'
import { withTextCodes } from '@/features/days/phoneEvents'

/** A day as lists show it. */
export interface CountDownDay {
  id: string
  title: string
  type: Kind
  /** The coming date, "2024年07月06日 周六". */
  targetTime: string
  /** "1" for a solar date, "0" for a lunar one. */
  isSolar: string
  coverUrl: string
  massage: string
  /** Days left; below 0 those that have passed. */
  dayNumber: number
}

/** In the order in which lists show them; `mark` and `rule` colour a list's title and its cards. */
export const kinds = {
  '1': { name: '倒计时', group: 'countdownday', mark: '#2878ff', rule: '#bed6ff' },
  '2': { name: '纪念日', group: 'memorial', mark: '#ff394a', rule: '#feabab' },
  '3': { name: '生日', group: 'birthday', mark: '#00beff', rule: '#91d6ff' },
  '4': { name: '节日', group: 'festival', mark: '#ff8a00', rule: '#ffd193' },
} as const
export type Kind = keyof typeof kinds
const kindsInOrder = Object.keys(kinds) as Kind[]

/** Of a word that a link may bring. */
export const kindOf = (type?: string): Kind => kindsInOrder.find((kind) => kind === type) ?? '1'

export interface Days {
  /** It stands in none of the groups. */
  pinned?: CountDownDay
  groups: { kind: Kind; days: CountDownDay[] }[]
}

interface DaysReply {
  countDownDayPageDtoMap?: Partial<Record<(typeof kinds)[Kind]['group'], CountDownDay[]>> | null
  stickCountDownDay?: CountDownDay | null
}

export async function loadDays(): Promise<Days> {
  const found = await askCalendar<DaysReply | null>(endpointTable.getAllCountDownDay)
  const { countDownDayPageDtoMap: lists, stickCountDownDay: pinned } = found ?? {}
  return {
    pinned: pinned?.id ? withTextCodes(pinned) : undefined,
    groups: kindsInOrder.map((kind) => ({
      kind,
      days: rowsOf(lists?.[kinds[kind].group]).map(withTextCodes),
    })),
  }
}

/** All of them, whatever their kind: the pinned one first. */
export const allDays = ({ pinned, groups }: Days) => [
  ...(pinned ? [pinned] : []),
  ...groups.flatMap(({ days }) => days),
]

export const findDays = async () => allDays(await loadDays())
