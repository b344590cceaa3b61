import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  payCallOrder: '/tamsel-general/app/callRecords/payCallOrder',
} satisfies OwnEndpoints
