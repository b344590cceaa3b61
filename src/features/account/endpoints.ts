import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  forgetPwd: 'tamsel-general/app/user/forgetPwd',
  setFirstPassword: 'tamsel-general/app/tmRegFamilyinfo/updateInfo',
} satisfies OwnEndpoints
