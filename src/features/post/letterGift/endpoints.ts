import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  newUserActivity: 'tamsel-general/app/tmActivityManager/getNewUserActivity',
} satisfies OwnEndpoints
