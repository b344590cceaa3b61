/*
 * Gives the path of the letter home's own endpoint at the service.
 */
import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  letterNews: 'tamsel-general/app/getCarousel-msg',
} satisfies OwnEndpoints
