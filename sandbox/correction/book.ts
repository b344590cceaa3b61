import { dayText, decision, timeText } from '../server/clock'
import { state } from '../server/state'
import type { Account } from '../world/people'
import { rings } from '../world/rings'

export interface RollCall {
  id: string
  account: string
  syoufk: string
  /** YYYY-MM-DD */
  checkrollDay: string
  /** HH:mm */
  endTime: string
  /** 0 normal, 1 not, 2 submitted: the office has not decided. */
  isUnusual: 0 | 1 | 2
  /** 1: made up for later on the same day. */
  isReplenish: 0 | 1
  /** Taken in the app, or over the phone: by the office's machine, or by its staff. */
  dataType: 'auto' | 'address_book' | 'dial_plate'
  location: string
  /** What was wrong. */
  recordExceptionVoList: { id: string; unusual: string }[]
  /** What the app has sent with it. */
  sent?: Record<string, string>
}

const book = state<RollCall[]>('rollCalls', () => [])

const reasons = (texts: string[]) => texts.map((unusual, at) => ({ id: `reason-${at + 1}`, unusual }))

export const noPosition = '未获取到定位信息'

type Entry = Pick<RollCall, 'syoufk'> &
  Partial<Omit<RollCall, 'recordExceptionVoList'>> & { unusual?: string[] }

/** Writes down a roll call that is taken now. */
export function enter(account: Account, { unusual = [], ...own }: Entry) {
  const rollCall: RollCall = {
    id: `rollCall-${book.length + 1}`,
    account: account.id,
    checkrollDay: dayText(),
    endTime: timeText().slice(11, 16),
    isUnusual: unusual.length ? 1 : 0,
    isReplenish: 0,
    dataType: 'auto',
    location: '',
    recordExceptionVoList: reasons(unusual),
    ...own,
  }
  book.unshift(rollCall)
  return rollCall
}

/** The office looks at it; by itself it finds what is wrong, if anything is. */
export function letDecide({ name }: Account, rollCall: RollCall, suspicions: string[]) {
  const normal = () => Object.assign(rollCall, { isUnusual: 0 })
  const unusual = () => {
    const found = suspicions.length ? suspicions : ['不在规定的活动区域内']
    Object.assign(rollCall, { isUnusual: 1, recordExceptionVoList: reasons(found) })
  }
  const choices = suspicions.length ? { 异常: unusual, 正常: normal } : { 正常: normal, 异常: unusual }
  decision(`${name}的点名`, 30, choices)
}

/** Those over the phone, which pass when the phone has told where it is. */
const byPhone = () =>
  rings.flatMap(({ type, recordId: id, account, syoufk, endedAt, place = '' }): RollCall[] => {
    if (type !== 'shejiao' || !endedAt) return []
    const [checkrollDay = '', time = ''] = timeText(new Date(endedAt)).split(' ')
    return [
      {
        id,
        account,
        syoufk,
        checkrollDay,
        endTime: time.slice(0, 5),
        isUnusual: place ? 0 : 1,
        isReplenish: 0,
        dataType: 'dial_plate',
        location: place,
        recordExceptionVoList: reasons(place ? [] : [noPosition]),
      },
    ]
  })

const moment = ({ checkrollDay, endTime }: RollCall) => `${checkrollDay} ${endTime}`

/** All of somebody's, the newest first. */
export const rollCallsOf = ({ id }: Account) =>
  [...book, ...byPhone()]
    .filter(({ account }) => account === id)
    .sort((a, b) => moment(b).localeCompare(moment(a)))

/** The last one taken in the app. Those over the phone come on top of the daily one. */
export const lastOwn = (account: Account) => rollCallsOf(account).find(({ dataType }) => dataType === 'auto')

/** What the app gets to see of it. */
export const shown = ({ account: _, sent, ...row }: RollCall) => row
