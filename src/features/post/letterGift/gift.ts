import { htmlEscape } from '@/core/format'
import { onShow } from '@/core/pages'
import { askAccepted } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { endpoints } from './endpoints'

/** What a family gets that has never ordered a letter or postcard. */
export interface FirstOrderGift {
  /** Goes with the order that uses the gift. */
  activityManagerId: string
  /** Yuan off that order. */
  cashGift: number
  /** For the entries of the letter home. */
  writeWords?: string
  /** For the steps of writing and paying; without it there is no gift. */
  processWords?: string
  /** It also counts in the shop, whose menu then shows `goodsWords`: a text with HTML's named characters. */
  isEmailNew?: boolean
  goodsWords?: string
}

/** What comes off the family's next order, if anything, as far as is known since the last `refreshGift()`. */
export function dueGift(): FirstOrderGift | undefined {
  const gift = store.letterFirstAdvertising as FirstOrderGift
  return gift.processWords ? gift : undefined
}

export function shopGiftWords() {
  const { isEmailNew, goodsWords } = store.letterFirstAdvertising as FirstOrderGift
  return isEmailNew ? htmlEscape(goodsWords?.replace(/&nbsp;/g, ' ')) : undefined
}

async function findGift() {
  const { id } = store.familyinfo
  const gift = await askAccepted<FirstOrderGift | null>(endpoints.newUserActivity, { activitySubject: 'APP' })
  return { id, gift }
}

/**
 * Asks again whether there is a gift, also once an order has used one, since the next bill would be too low otherwise.
 * After a failure the old answer still stands.
 */
export const refreshGift = latestOnly(findGift, ({ id, gift }) => {
  if (id === store.familyinfo.id) store.letterFirstAdvertising = gift ?? {}
})

/** For every page where an order is begun or paid: people come to each of them past the others. */
export const useGift = () =>
  onShow(() =>
    refreshGift().catch((failure) => console.warn('Whether there is a gift is not known', failure)),
  )

/** An order has used the gift. From now on there is one only if the server says so. */
export function spendGift() {
  store.letterFirstAdvertising = {}
  return refreshGift().catch((failure) => console.warn('Whether there is another gift is not known', failure))
}
