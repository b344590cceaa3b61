import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  saveFaceRecord: { url: '/tamsel/tmsFaceRecord/saveOrUpdate', port: '8543/api/tms' },
  deductByEaachMinute: { url: '/api/tms/tamsel/tmsCallRoom/deductByEaachMinute', port: '8543' },
} satisfies OwnEndpoints
