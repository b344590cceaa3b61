import { later, now } from '../../server/clock'
import { writeMessage } from '../../world/messages'
import { sellEnvelopes } from './envelopes'
import type { PostOrder } from './orders'

const names = { 1: '信件', 2: '明信片', 3: '商品' }

/** Paid orders are made and sent by themselves, a step every few minutes, or at clicks in the panel. */
export function produce(order: PostOrder) {
  const { id, orderType, address } = order
  const what = `${names[orderType]} ${id}（${address.inName}）`
  const isMade = () => order.orderStatus === 2
  function send() {
    dispatch(order)
    writeMessage(
      order.account,
      `${names[orderType]}已寄出`,
      `您给${address.inName}的${names[orderType]}已寄出。`,
    )
  }
  function print() {
    order.printStatus = 1
    later(10, `${what}寄出`, send, isMade)
  }
  function begin() {
    order.isDownload = 1
    later(10, `${what}制作完成`, print, isMade)
  }
  later(10, `${what}开始制作`, begin, isMade)
}

/** Hands it to the post. */
export function dispatch(order: PostOrder) {
  const postcode = trackingNumbers(order).join(',')
  Object.assign(order, { orderStatus: 3, postcode, sentAt: now().getTime() })
  sellEnvelopes(order)
}

/** Goods beside a letter travel in a parcel of their own. */
function trackingNumbers({ id, orderType, goods }: PostOrder) {
  const day = now().toISOString().slice(2, 10).replace(/-/g, '')
  const numbers = [orderType !== 3 && 'XA', goods.length && 'KP'].filter(Boolean)
  return numbers.map((kind) => `${kind}${day}${id.replace(/\D/g, '').padStart(4, '0')}44`)
}
