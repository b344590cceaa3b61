import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  invitationSet: 'tamsel-general/app/tmInvitationSet/pageList',
} satisfies OwnEndpoints
