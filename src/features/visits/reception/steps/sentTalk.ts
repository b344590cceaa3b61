import { openPage } from '@/core/pages'
import { endpointTable } from '@/core/server'
import { bookOnce, isSameStart, tellExtra } from '@/features/visits/booking'
import type { SendingManner } from '@/ui'
import { askReception, findTalks, states, type Talk } from '../talks'

interface TalkWish {
  syoufk: string
  wardenId: string
  wardenName: string
  prisonersId: string
  prisonersCode: string
  prisonersName: string
  /** Both as "2025-03-07 09:00:00". */
  startDate: string
  endDate: string
  relation: '.'
}

/** Nothing is known of one that was just accepted. */
type Reserved = Partial<Talk>

/** Waiting, or decided by the unit: it may have been while the app was closed. */
const made = ['0', '1', '2', '6']

/** Among the newest of all, since no list has those that wait. Two sons in one ward have the same head. */
async function alike(wish: TalkWish) {
  const { rows } = await findTalks('', 1)
  return rows
    .filter(({ status }) => made.includes(status))
    .filter((one) => one.wardenName === wish.wardenName && one.prisonersName === wish.prisonersName)
    .filter(({ startDate }) => isSameStart(startDate, wish.startDate))
}

/** Refused or revoked by the unit. */
export const isTalkOver = ({ status = '' }: Reserved) => ['2', '6'].includes(status)

export const sentTalk = bookOnce<TalkWish, Reserved>({
  name: 'sentTalk',
  async send(wish) {
    await askReception(endpointTable.submit_warden_reservation, wish)
    return {}
  },
  alike,
  idOf: ({ id }) => id,
  isOver: isTalkOver,
  personOf: ({ prisonersName }) => prisonersName,
})

const show = ({ id }: Reserved) =>
  id ? openPage('pages/reception/dataDetail', { id }) : openPage('pages/reception/dataRecord')

const wordsOf = ({ wardenName, startDate }: TalkWish) =>
  `监区长${wardenName} ${startDate.slice(0, 'YYYY-MM-DD HH:mm'.length)}`

export const talkNews: SendingManner<TalkWish, Reserved> = {
  what: '预约',
  check: '查看预约记录或向单位核实',
  otherwise: '网络连接失败，请稍后重试',
  describe: ({ status = '0' }, sent) =>
    `${wordsOf(sent)}的预约${(status !== '0' && states[status]?.text) || '已提交成功'}`,
  name: wordsOf,
  show,
  onExtra: (extra, sent) => tellExtra(wordsOf(sent), () => show(extra)),
}
