/*
 * Fills the first day with one family's correspondence in many states of payment, inspection and
 * refund, and with a plan that has run out. Messages are written through `keepMessage` while the
 * clock is set back, so that their times lie in the past. Helpers then put the charge, message or
 * refund straight into its final state instead of playing through the steps.
 */
import '../visits/video/demo'
import { asAt, now } from '../server/clock'
import { onFirstDay } from '../server/state'
import { demoFamily } from '../world/demoFamily'
import { type Order, payDataFor } from '../world/orders'
import { accounts, familyOf, inmates } from '../world/people'
import { scene } from '../world/scenes'
import { topUp } from '../world/topUps'
import { photoFromInside, writeHome } from './answers'
import { type Body, chargeOf, type FamilyMessage, keepMessage } from './messages'
import { buyPlan } from './plans'
import { askForRefund, type Refund } from './refunds'
import { type Mode, openTerms, priceOf } from './terms'

const mother = () => accounts.find(({ id }) => id === demoFamily.id)!
const son = () => inmates.find(({ code }) => code === demoFamily.inmate)!
const daysAgo = (days: number, job: () => unknown) => asAt(now().getTime() - days * 24 * 3600_000, job)

/**
 * Goes to `keepMessage` directly, past the checks in `sendMessage`. Without `minutesToPay` an
 * unpaid message never lapses.
 */
function write(mode: Mode, body: Partial<Body>, minutesToPay?: number) {
  const { code: inmate, name: perinfoName, syoufk } = son()
  const { id: contactId, name: relativeName } = familyOf(son())[0]!
  const whole: Body = { content: '', photos: [], video: '', duration: '', ...body }
  const price = priceOf(openTerms(syoufk), mode, whole.photos.length)
  const people = { inmate, perinfoName, contactId, relativeName }
  return keepMessage(mother(), { ...people, ...whole, type: '1', mode, syoufk, price }, { minutesToPay })
}

const letter = (content: string, minutesToPay?: number) => write(1, { content }, minutesToPay)

/** The addresses hold on whatever port the stand-in runs. */
const photos = (...lines: string[]) =>
  write(5, {
    photos: lines.map((line) =>
      scene('/server/', 'panel', { lines: [line], picture: 'family', look: 'dawn' }),
    ),
  })

const video = () => write(2, { video: '/server/files/guide-video', duration: '00 : 08' })

/** These have come to their state in the past: nothing about them waits, and no purse has paid them. */
function paid(message: FamilyMessage, own: Partial<FamilyMessage> = {}) {
  // Setting the fields by hand skips `markPaid`, and with it the wait for inspection that a
  // payment would start.
  const settled: Partial<Order> = { state: 'paid', by: 'alipay', paidAt: message.sendTime }
  Object.assign(chargeOf(message), settled)
  return Object.assign(message, own)
}
const read = (message: FamilyMessage) => paid(message, { checkStatus: '1', isRead: true })

function refund(message: FamilyMessage, own: Partial<Refund> = {}) {
  const charge = chargeOf(message)
  // Overwrites the fresh request, so a refusal or a repayment stands at once; with no `own` it
  // stays as just asked.
  Object.assign(askForRefund(charge, charge.amount, '写错了，想重新写'), own)
}
const denied = { status: 'DENY', denyReason: '家信已送达，不符合退款条件' } as const

// Runs from the oldest to the newest, because `keepMessage` puts each message in front of the
// earlier ones.
onFirstDay('demo family messages', () => {
  daysAgo(75, () => read(letter('明儿，天冷了，记得多穿衣服。家里都好，不要挂念。')))
  daysAgo(70, () => read(photos('全家福', '新家')))
  daysAgo(64, () => {
    const message = read(letter('明儿，你爸的腰好多了，现在每天出去走走。'))
    // While tries are left a refused refund shows as "1", paid; once they are used up it shows as
    // "6".
    for (let at = 0; at < 3; at++) refund(message, denied)
  })
  daysAgo(60, () => read(video()))
  daysAgo(55, () =>
    paid(letter('这里有电话号码，你记一下。'), { checkStatus: '2', checkRemark: '信中不能写电话号码' }),
  )
  daysAgo(50, () => {
    chargeOf(letter('这封信写到一半就发错了。')).state = 'closed'
  })
  daysAgo(45, () => refund(paid(photos('院子')), { status: 'REFUNDED' }))
  daysAgo(40, () => read(writeHome(mother(), son(), '妈，信收到了，读了好几遍。')))
  daysAgo(38, () => refund(paid(video(), { checkStatus: '1' }), denied))

  daysAgo(3, () => paid(photos('桂花开了'), { checkStatus: '1' }))
  daysAgo(2, () =>
    writeHome(mother(), son(), '妈，我在这里一切都好，最近学会了木工。', [photoFromInside('/server/')]),
  )
  // Keeps `checkStatus` "0", so it stays paid but not yet inspected.
  daysAgo(1, () => paid(letter('明儿，小静考上了研究生，全家都高兴。')))
  daysAgo(1, () => writeHome(mother(), son(), '妈，天冷了，记得按时吃药。'))
  refund(paid(photos('厨房', '门口')))
  // With the charge still unpaid, this flag turns standing "0" into "3".
  video().hasFailed = true
  // Begins a payment that does not arrive, which shows as "10".
  payDataFor(chargeOf(photos('阳台')), 'alipay')
  letter('明儿，妈妈下个月来看你，你想吃什么？', 12 * 60)
})

onFirstDay('demo message plans', () => {
  const buyer = accounts.find(({ id }) => id === 'family-5')!
  daysAgo(50, () => {
    // The money must be there first, since `buyPlan` throws when the purses hold too little. The
    // plan lasts one month and began 50 days ago, so it has ended.
    topUp(buyer, { letter: 50, voice: 20 })
    buyPlan(buyer, 'videos-1')
  })
})
