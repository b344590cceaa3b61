/*
 * Holds the paths of the two requests that `useHoroscope` makes.
 */
import type { OwnEndpoints } from '@/core/server'

export const endpoints = {
  getHoroscopeSet: 'tamsel-calendar/app/calendar/get-horoscope-set',
  getHoroscope: 'tamsel-calendar/app/calendar/get-horoscope',
} satisfies OwnEndpoints
