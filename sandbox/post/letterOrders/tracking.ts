/*
 * Tells how far a posted item has come. No event is stored: the list is worked out from the time
 * of sending and the server's clock, so it grows by itself as that clock moves on.
 */
import { now, timeText } from '../../server/clock'
import { needs, okByCode, operations } from '../../server/operations'
import { envelopeSentAt } from './envelopes'
import { postOrders } from './orders'

const hour = 3600_000
const stages = [
  { after: 0, opOrgCity: '广州', opDesc: '已收寄' },
  { after: 9, opOrgCity: '广州', opDesc: '离开广州邮件处理中心' },
  { after: 26, opOrgCity: '广州', opDesc: '到达投递部，正在安排投递' },
  { after: 32, opOrgCity: '广州', opDesc: '已投递，收发室代收' },
]

/**
 * An order may hold two numbers joined by a comma, one for the letter and one for the parcel, and
 * either finds it. Numbers of no order are looked up among the envelopes.
 */
const sentAt = (number: string) =>
  postOrders.find(({ postcode }) => postcode.split(',').includes(number))?.sentAt ?? envelopeSentAt(number)

export default operations({
  /** The oldest event first. */
  logisInfo: needs('id', ({ data }) => {
    const start = sentAt(data.id)
    if (!start) return okByCode({ responseItems: [] })
    // Ten hours after sending, the stages at 0 and 9 hours are listed and those at 26 and 32 are
    // not yet.
    const responseItems = stages
      .map(({ after, ...stage }) => ({ at: start + after * hour, ...stage }))
      .filter(({ at }) => at <= now().getTime())
      .map(({ at, ...stage }) => ({ opTime: timeText(new Date(at)), ...stage }))
    return okByCode({ responseItems })
  }),
})
