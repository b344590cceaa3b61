/*
 * Holds the paths for paying one booking's deposit and for recharging.
 */
import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  payOrder: '/tamsel-general/app/videoDepositOrder/payOrder',
  payRecharge: '/tamsel-general/app/videoDepositOrder/payRecharge',
} satisfies OwnEndpoints
