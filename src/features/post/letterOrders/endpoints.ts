/*
 * Names the service paths for postage, payment, cancelling and reply envelopes; `satisfies` checks
 * them while keeping their exact keys known.
 */
import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  postageList: '/tamsel-general/tmEmailPostage/pageListByGoods',
  payLetterOrder: '/tamsel-general/app/mobile/emailOrder/pay',
  cancelPostOrder: 'tamsel-general/app/cancelAllOrder/',
  usedReplyEnvelopes: '/tamsel-general/app/emailOrder/selectReplyLogistics',
  unusedReplyEnvelopes: '/tamsel-general/app/emailOrder/selectNoLogistics',
} satisfies OwnEndpoints
