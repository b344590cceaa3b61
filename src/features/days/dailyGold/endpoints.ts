/*
 * Maps an endpoint's name to its path; `satisfies` checks the table without widening its keys.
 */
import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  goldRecord: 'tamsel-calendar/app/calendar/get-goldRecord',
} satisfies OwnEndpoints
