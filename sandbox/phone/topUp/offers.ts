import { type Data, needs, ok, okByCode, operations, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { callsOf } from '../../world/calls'
import { type Order, orderKind, payDataFor } from '../../world/orders'
import type { Account } from '../../world/people'
import { type Credits, creditTopUp, noteTopUp, topUps } from '../../world/topUps'
import { balance } from '../../world/wallet'

/** A par value as the app reads it. Its credits hold the gift, too. */
const offer = (id: string, price: number, { video = 0, voice = 0, letter = 0 }: Credits, own = {}) => ({
  id,
  parId: `par-${id}`,
  price,
  practicalValue: price,
  discountAmount: video + voice + letter - price,
  videoPrice: video,
  voicePrice: voice,
  letterPrice: letter,
  defaultCheck: 'N',
  ...own,
})
type Offer = ReturnType<typeof offer>

const byDefault = { defaultCheck: 'Y' }
const parValues = [
  offer('video-30', 30, { video: 30 }),
  offer('calls-50', 50, { video: 40, voice: 10 }, byDefault),
  offer('calls-100', 100, { video: 85, voice: 20 }),
  offer('letter-20', 20, { letter: 20 }),
]
const pushedOffers = [
  offer('push-60', 60, { video: 50, voice: 10 }, { practicalValue: 55, ...byDefault }),
  offer('push-120', 120, { video: 90, voice: 20, letter: 20 }, { practicalValue: 110 }),
]

const creditsOf = ({ videoPrice: video, voicePrice: voice, letterPrice: letter }: Offer) => ({
  video,
  voice,
  letter,
})

/** Those that credit one of the accounts, when some are named. */
function offered(offers: Offer[], { accountType = [] }: Data) {
  const purses = (accountType as string[]).map((name) => name.toLowerCase() as keyof Credits)
  return ok(offers.filter((one) => !purses.length || purses.some((purse) => creditsOf(one)[purse] > 0)))
}

const topUpOf = ({ about }: Order<{ id: string }>) => topUps.find(({ id }) => id === about.id)!
const orders = orderKind<{ id: string }>('topUp', (order, account) => creditTopUp(account, topUpOf(order)))

/** The offer decides what is paid and credited, whatever else the app has sent. */
function order(account: Account, chosen: Offer | undefined, rechargeType: string) {
  if (!chosen) return refuse('该充值金额已下架，请重新选择')
  const own = { amount: chosen.price, actual: chosen.practicalValue, rechargeType }
  const { id, actual } = noteTopUp(account, creditsOf(chosen), own)
  return okByCode({
    payData: payDataFor(orders.place(account, actual, { id }), rechargeType === '1' ? 'wechat' : 'alipay'),
  })
}

/** Below this a call cannot be put through, in yuan. */
const least = 5
/** What the usual amount credits for video; who owes more is offered the dearest one alone. */
const usualCredit = 40

/** The families that are told when their balance is low; the others only when it is below zero. */
export const watchedBalances = state<string[]>('watchedBalances', () => [])

export default operations({
  getBalanceList_new: ({ data }) => offered(parValues, data),
  getBalanceList_push: ({ data }) => offered(pushedOffers, data),
  getParValues: () => okByCode(parValues.map(({ price }) => price).sort((a, b) => a - b)),

  insufficientBalance({ caller }) {
    const video = balance(caller, 'video')
    const isLow = video < (watchedBalances.includes(caller.id) ? least : 0)
    const accountType = [isLow && 'VIDEO', balance(caller, 'voice') < 0 && 'VOICE'].filter(Boolean)
    return okByCode({
      msg: accountType.length ? '您的账户余额不足，请及时充值' : '',
      accountType,
      callRecords: callsOf(caller).length,
      showPop: 1,
      videoAccountMin: -video > usualCredit ? -video : 0,
      audioAccountMin: 0,
    })
  },

  rechargeSave: needs('type rechargeType amount discountAmount', ({ caller, data }) => {
    const { type, parId, rechargeType } = data
    if (type === 1)
      return order(
        caller,
        parValues.find((one) => one.parId === parId),
        rechargeType,
      )
    const amount = Number(data.amount)
    return amount > 0
      ? order(caller, offer('own', amount, { video: amount }), rechargeType)
      : refuse('充值金额不正确')
  }),

  pushRechargeSave: needs('rechargeType valueId letterAmount voiceAmount videoAmount', ({ caller, data }) =>
    order(
      caller,
      pushedOffers.find(({ id }) => id === data.valueId),
      data.rechargeType,
    ),
  ),
})
