import { refuse } from '../server/operations'
import { unit } from '../world/units'

/** 1 letters, 2 videos, 5 photos. */
export const modes = [1, 2, 5] as const
export type Mode = (typeof modes)[number]

type OfEach = Record<Mode, number>

interface Terms {
  charge: 'free' | 'plans' | 'perMessage'
  /** With "3" the app sends new letters and photos at once, without a pay page. */
  payMode: '2' | '3'
  /** Yuan for a letter, a video and each photo. */
  prices: OfEach
  /** Yuan for reading a letter from inside. */
  readCost: number
  /** How many of each may be sent in a month. */
  perMonth: OfEach
}

const usual: Terms = {
  charge: 'perMessage',
  payMode: '2',
  prices: { 1: 5, 2: 20, 5: 2 },
  readCost: 1,
  perMonth: { 1: 6, 2: 4, 5: 8 },
}

/** On what terms units let families write; the others have not opened the service. */
const opened: Record<string, Terms> = {
  'jy-qingshan': usual,
  'jy-yanshan': { ...usual, payMode: '3', prices: { ...usual.prices, 1: 0, 5: 0 }, readCost: 0 },
  'jy-linjiang': { ...usual, charge: 'plans' },
  'jy-beihu': { ...usual, charge: 'free' },
}

export const openUnits = () => Object.keys(opened).map(unit)

/** Undefined where the service is not open. */
export const termsOf = (syoufk: string): Terms | undefined => opened[syoufk]

export function openTerms(syoufk: string) {
  const terms = termsOf(syoufk)
  if (!terms) throw refuse('该单位暂未开通家信服务')
  return terms
}

export function modeOf(code: unknown) {
  const mode = modes.find((one) => one === Number(code))
  if (!mode) throw refuse('暂不支持该类型的家信')
  return mode
}

export const modeNames: Record<Mode, string> = { 1: '家书', 2: '视频', 5: '相片' }

export const limits = { sendWords: 500, videoDuration: 60, imageNum: 9 }

/** Yuan for one message; only photos cost by their number. */
export function priceOf({ charge, prices }: Terms, mode: Mode, photos: number) {
  if (charge !== 'perMessage') return 0
  return mode === 5 ? prices[5] * photos : prices[mode]
}
