/*
 * Fills the demo mother's history with letters, postcards and shop orders on the first day, so
 * that orders in many states can be seen at once. `write`, `buy` and `sendCard` build a request as
 * the app would, price it with the shared bill functions and place it; small helpers then move the
 * order on to paid, made, refunded or cancelled. The address book's demo is imported first, since
 * the orders name its `address-1`.
 */
import '../addresses/demo'
import { asAt, now } from '../../server/clock'
import type { Data } from '../../server/operations'
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { accounts } from '../../world/people'
import { scene } from '../../world/scenes'
import { demoCard } from '../postcards/demoCard'
import { goodsOf } from '../shop/catalogue'
import { letterBill, postcardBill, sharedParts } from './bill'
import { answerLetter } from './envelopes'
import { letterOf } from './letter'
import { moneyOf, type PostOrder, placePostOrder } from './orders'
import { postcardOf } from './postcard'
import { dispatch } from './production'

/**
 * Looked up at each use, so the account need not exist yet when this module loads.
 */
const mother = () => accounts.find(({ id }) => id === demoFamily.id)!

/** A photo of the first day; its address holds on whatever port the stand-in runs. */
const photo = (line: string) => {
  const address = scene('/server/', 'panel', { lines: [line], picture: 'family', look: 'dawn' })
  return { photoAbUrl: address, photoUrl: address }
}

/**
 * By the number of photos. A letter without any still names a package, because its bill prices the
 * photos in every case. No package for further photos is named, so the pictures must fit into this
 * one.
 */
const photoPackages: Record<number, string> = {
  0: 'photos-2-0',
  1: 'photos-2-1',
  2: 'photos-2-2',
  3: 'photos-2-3',
}

/**
 * `pictures`, `pages` and `cart` shape the request; whatever else `own` holds overrides its
 * fields. Two pages give `orderWrite` '1', the package `pages-2` and the template 'xx', so the
 * bill prices handwriting. Without pages it prices the text and the template.
 */
function write(text: string, own: Data = {}) {
  const { pictures = [], pages = [], cart, ...others } = own
  const wish = {
    orderWrite: pages.length ? '1' : '0',
    emailPhotoId: photoPackages[pictures.length],
    emailWritePhotoId: pages.length ? `pages-${pages.length}` : undefined,
    emailTextId: pages.length ? '无' : 'text-0-300',
    emailTemplateId: pages.length ? 'xx' : 'template-plain',
    tmEmailOrderContent: { emailContent: text, emailAllContent: text },
    tmEmailOrderPhotoList: pictures,
    tmEmailOrderResource: pages,
    addressId: 'address-1',
    sendType: 'post-registered',
    ...others,
  }
  // The same lines go into the order and its bill, so the two agree on the goods.
  const goods = goodsOf(cart)
  return placePostOrder(mother(), wish, {
    orderType: 1,
    goods,
    bill: letterBill(wish, goods),
    letter: letterOf(wish),
  })
}

function buy(cart: Data[]) {
  const goods = goodsOf(cart as { goodsId: string; amount: number }[])
  const wish = { addressId: 'address-1', sendType: 'post-express' }
  // The bill holds goods and postage only, and the order carries no letter.
  return placePostOrder(mother(), wish, { orderType: 3, goods, bill: sharedParts(wish.sendType, goods) })
}

function sendCard(id: string, card: Parameters<typeof demoCard>[1]) {
  // Postcards need a postage of their own: `postcardBill` refuses those that the letters use.
  const wish = {
    addressId: 'address-1',
    sendType: 'card-post-registered',
    ...demoCard(`postcard-${id}`, card),
  }
  const own = { goods: [], bill: postcardBill(wish), postcard: postcardOf(wish) }
  return placePostOrder(mother(), wish, { orderType: 2, ...own })
}

/** These have come to their state in the past: nothing about them waits, and no purse has paid them. */
function paid(order: PostOrder, by?: 'wechat') {
  // The money record and the order each keep a state, so both are set by hand here. Payment is
  // dated to the order's own time.
  Object.assign(moneyOf(mother(), order), { state: 'paid', by, paidAt: order.createTime })
  order.orderStatus = 2
  return order
}
/**
 * Pays first, then marks the order as downloaded and printed.
 */
const made = (order: PostOrder) => Object.assign(paid(order, 'wechat'), { isDownload: 1, printStatus: 1 })

/**
 * Closes the money record too, so that it does not wait for a payment to a cancelled order.
 */
function cancelled(order: PostOrder) {
  moneyOf(mother(), order).state = 'closed'
  order.orderStatus = 0
}

/**
 * Changes the order alone; its money record stays as `paid` left it.
 */
const refunded = (order: PostOrder, reason = '') =>
  Object.assign(order, { orderStatus: 4, refund: { at: order.createTime, reason } })

/** The service receives the answers to it. */
function collecting(order: PostOrder) {
  // Needs an order from `write`, as the others have no letter. The order must already be placed,
  // because the collection refers to its id.
  order.letter!.collection = {
    orderFk: order.id,
    collectionAddress: '广东省广州市越秀区东风路20号 代收信中心',
    collectionRecName: mother().name,
    collectionRecPhone: mother().phone,
  }
  return order
}

const envelopes = (amount: number) => ({ id: '', goodsId: 'goods-1', amount })

onFirstDay('demo letters', () => {
  // Two days back is 172,800,000 milliseconds before now. The jobs below run from the oldest to
  // the newest.
  const daysAgo = (days: number, job: () => unknown) => asAt(now().getTime() - days * 24 * 3600_000, job)

  daysAgo(60, () => cancelled(write('明儿，天冷了，记得多穿衣服。')))
  // Read from the inside out: placed, paid, printed, then sent off.
  daysAgo(52, () => dispatch(made(write('明儿，家里都好，不要挂念。', { cart: [envelopes(3)] }))))
  daysAgo(48, () =>
    cancelled(
      sendCard('1', { photo: 'yard', template: 'card-4-5', greeting: '山还是那座山，等你回来一起爬。' }),
    ),
  )
  daysAgo(45, () => dispatch(made(buy([{ goodsId: 'goods-3', amount: 1 }]))))
  daysAgo(40, () => refunded(made(write('随信寄上一张全家福。', { pictures: [photo('全家福')] }))))
  daysAgo(33, () => dispatch(made(write('2张手写信', { pages: [photo('第一页'), photo('第二页')] }))))
  // Comes after the letters of 52 and 33 days ago have been sent, so there is something to answer.
  daysAgo(30, () => answerLetter(mother().id, now().getTime()))
  daysAgo(26, () => dispatch(made(write('你的来信收到了，爸爸读了好几遍。'))))
  daysAgo(23, () =>
    refunded(made(sendCard('2', { photo: 'spring', template: 'card-1-2', greeting: '每天都在想你。' }))),
  )
  daysAgo(20, () => dispatch(made(write('小静考上了研究生，全家都高兴。'))))
  // Refunded before printing, so it skips `made` and carries a reason.
  daysAgo(14, () => refunded(paid(write('这封信写错了地址。')), '地址无法送达'))
  daysAgo(9, () => dispatch(made(write('院子里的桂花开了。', { pictures: [photo('桂花树')] }))))
  daysAgo(6, () =>
    dispatch(
      made(
        sendCard('3', {
          photo: 'reunion',
          template: 'card-3-1',
          greeting:
            '明儿，新年好！家里都好，奶奶包了你爱吃的饺子，给你留着。愿你身体健康，新的一年顺顺利利。',
          signature: '全家人',
        }),
      ),
    ),
  )
  // Printed but not yet sent off, as `dispatch` is left out.
  daysAgo(4, () =>
    made(
      sendCard('4', {
        photo: 'spring',
        template: 'card-2-1',
        greeting: '桃花开了，春天来了。愿你心里也有春天。',
      }),
    ),
  )
  daysAgo(3, () => made(write('你爱看的书给你寄去了。', { cart: [{ goodsId: 'goods-2', amount: 1 }] })))
  // Paid but not printed. `oScale` is the reciprocal of `scale`, about 0.91 for 1.1.
  daysAgo(2, () =>
    paid(
      sendCard('5', {
        photo: 'yard',
        template: 'card-1-1',
        greeting: '家里的灯一直为你亮着。我们都好，你也要照顾好自己。',
        place: { scale: 1.1, oScale: 1 / 1.1, angle: -3 },
      }),
      'wechat',
    ),
  )
  daysAgo(1, () =>
    paid(
      collecting(write('明儿，妈妈下个月来看你。', { pictures: [photo('门口'), photo('厨房')] })),
      'wechat',
    ),
  )
  // This card and the shop order after it are placed but not paid, so they stay in the state that
  // placing gives them.
  daysAgo(1, () =>
    sendCard('6', { photo: 'reunion', template: 'card-1-5', greeting: '一家人的心，永远在一起。' }),
  )
  daysAgo(1, () => buy([{ goodsId: 'goods-4', amount: 1 }, envelopes(2)]))
  // Runs outside `daysAgo`, so it is placed at the present time and is the newest order, also
  // unpaid.
  write('这个月的信写晚了，别着急。')
})
