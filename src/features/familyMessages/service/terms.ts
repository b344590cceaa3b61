import { askRows, endpointTable, isRefusal } from '@/core/server'
import { allRows } from '@/core/use'
import { type MessageKindName, messageKindOf, messageKinds } from './kinds'
import { type FamilyMessage, isReceived } from './message'
import { unpaidPage } from './messagePage'

/** A unit of the service, as the server lists it: any of its codes may be a number. */
export interface MessageUnit {
  syoufk: string
  syouName: string
  /** "1": it has opened the service. */
  status: string | number
  /** "Y": messages cost nothing. */
  freeStatus?: string
  /** "1": monthly plans; "3": each message is paid. */
  chargeType?: string | number
  /** With "1" or "3" a new letter or photo goes at once, although each message is paid. */
  payMode?: string | number
  /** How many letters and videos can be sent there; none without a number. */
  sendTimes?: number
  videoTimes?: number
}

/** What a unit allows and asks for one kind of message. */
interface KindTerms {
  /** An unpaid one waits there, and counts against the month. */
  hasUserOrderNeedPay: boolean
  /** How many may still be sent this month. */
  lastCount: number
  /** The unit's own notice. */
  intro: string
  /** A plan of this kind is held, which is in use while its `status` is "1", and has ended with "2". */
  isOpen: boolean
  status: string
  /** Not set before a plan begins. */
  openTime?: string | null
  quitTime?: string | null
  /** Yuan; missing where there is no price. */
  sendCost?: number
}

/** The terms of a unit for the family that has asked. */
export interface UnitTerms {
  isOpen: boolean
  isFree: boolean
  type?: '1' | '3'
  /** `sendWords` is 0 where the unit names no limit. */
  letter: KindTerms & { sendWords: number; readSet: string; readCost?: number }
  image: KindTerms & { imageNum: number }
  video: KindTerms & { videoDuration: number }
}

interface Counts {
  lastCount?: number
  intro?: string
  sendWords?: string | number
  videoDuration?: number
  imageNum?: number
}

/** A plan that the family has bought. */
interface HeldPlan {
  chargeMode: number | string
  status: string
  openTime?: string | null
  quitTime?: string | null
}

/** What a unit takes for one kind of message, and for reading a letter, in yuan. */
interface Tariff {
  chargeMode: number | string
  sendCost?: number
  readSet?: string
  readCost?: number
}

const noTerms = (): KindTerms => ({
  hasUserOrderNeedPay: false,
  lastCount: 0,
  intro: '',
  isOpen: false,
  status: '0',
  openTime: '',
  quitTime: '',
})

export const closedTerms = (): UnitTerms => ({
  isOpen: false,
  isFree: false,
  letter: { ...noTerms(), sendWords: 0, readSet: 'N' },
  image: { ...noTerms(), imageNum: 0 },
  video: { ...noTerms(), videoDuration: 0 },
})

const kinds = Object.values(messageKinds)
const ofKind = <Row extends { chargeMode: number | string }>(rows: Row[], name: MessageKindName) =>
  rows.find(({ chargeMode }) => Number(chargeMode) === messageKinds[name].messageMode)

async function readCounts(terms: UnitTerms, syoufk: string) {
  const counts = await Promise.all(
    kinds.map(({ messageMode }) => askRows<Counts>(endpointTable.query_syou_count, { syoufk, messageMode })),
  )
  for (const [at, [count]] of counts.entries()) {
    if (!count) throw { errMsg: 'a unit without its counts' }
    const { name } = kinds[at]!
    Object.assign(terms[name], {
      lastCount: Math.max(0, Number(count.lastCount) || 0),
      intro: count.intro ?? '',
    })
    if (name === 'letter') terms.letter.sendWords = Number(count.sendWords) || 0
    if (name === 'image') terms.image.imageNum = Number(count.imageNum) || 0
    if (name === 'video') terms.video.videoDuration = Number(count.videoDuration) || 0
  }
}

export const listHeldPlans = (syoufk: string) =>
  askRows<HeldPlan>(endpointTable.get_open_status, { syoufk, status: '1' })

/** Only letters and videos have plans. One that has ended is told by its order alone. */
async function readPlans(terms: UnitTerms, syoufk: string) {
  const [plans, orders] = await Promise.all([
    listHeldPlans(syoufk),
    askRows<{ chargeMode: number; openStatus: string }>(endpointTable.page_query_order, {}).catch(() => []),
  ])
  for (const name of ['letter', 'video'] as const) {
    const held = ofKind(plans, name)
    if (!held) continue
    const { openTime, quitTime } = held
    const hasEnded = orders.some((one) => ofKind([one], name) && String(one.openStatus) === '2')
    const status = String(held.status) === '0' && hasEnded ? '2' : String(held.status)
    Object.assign(terms[name], { isOpen: true, status, openTime, quitTime })
  }
}

/** An amount that the service leaves empty is no 0. */
const amountIn = (value?: number | string | null) =>
  value == null || value === '' ? undefined : Number(value)

async function listTariffs(syoufk: string) {
  const query = { syoufk, type: '3', status: '1' }
  const tariffs = await askRows<Tariff>(endpointTable.reqQueryPageBysyou, query)
  return tariffs.map(({ sendCost, readCost, ...others }) => ({
    ...others,
    sendCost: amountIn(sendCost),
    readCost: amountIn(readCost),
  }))
}

async function readTariffs(terms: UnitTerms, syoufk: string) {
  const tariffs = await listTariffs(syoufk)
  for (const { name } of kinds) terms[name].sendCost = ofKind(tariffs, name)?.sendCost
  const { readSet = 'N', readCost } = ofKind(tariffs, 'letter') ?? {}
  Object.assign(terms.letter, { readSet, readCost })
}

/**
 * What a message costs before its coupon, in yuan. Where its order does not say so, it is what its unit takes. The
 * amount to pay comes last, and never beside a coupon, which may have been taken off it already.
 */
export async function priceOf(message: FamilyMessage) {
  const { originalPrice, payAmount, couponPrice, messageMode, syoufk, photoList } = message
  const stated = amountIn(originalPrice)
  if (stated !== undefined) return stated
  const tariffs = await listTariffs(syoufk).catch((failure) => {
    if (isRefusal(failure)) return []
    throw failure
  })
  const { name } = messageKindOf(messageMode) ?? messageKinds.letter
  const { sendCost, readCost } = ofKind(tariffs, name) ?? {}
  const cost = isReceived(message) ? readCost : sendCost
  const count = name === 'image' ? photoList.length : 1
  if (cost !== undefined && count) return cost * count
  return Number(couponPrice) ? undefined : Number(payAmount) || undefined
}

export async function readTerms({ syoufk, status, freeStatus, chargeType }: MessageUnit): Promise<UnitTerms> {
  const terms = closedTerms()
  const unpaid = allRows((pageNo) => unpaidPage(syoufk, pageNo, '1'))
  terms.isOpen = String(status) === '1'
  terms.isFree = terms.isOpen && freeStatus === 'Y'
  if (terms.isOpen && !terms.isFree)
    terms.type = (['1', '3'] as const).find((type) => type === String(chargeType))
  const readPrices = terms.type && { '1': readPlans, '3': readTariffs }[terms.type]
  const counts = terms.isOpen && readCounts(terms, syoufk)
  const [waiting] = await Promise.all([unpaid, counts, readPrices?.(terms, syoufk)])
  for (const { name, messageMode } of kinds)
    terms[name].hasUserOrderNeedPay = waiting.some((one) => Number(one.messageMode) === messageMode)
  return terms
}

/** The units of the service that the family has linked. */
export const listMessageUnits = () => askRows<MessageUnit>(endpointTable.queryOpenSyou, {})
