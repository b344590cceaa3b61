/*
 * Opens the detail page and the form for days, handing numbers over as strings. Creating and
 * editing share one form page and differ in their parameters.
 */
import { openPage } from '@/core/pages'
import type { CountDownDay, Kind } from '../record'

/** `place` counts from the pinned day, which is 0. */
export const openDetail = ({ id, type }: CountDownDay, place: number) =>
  openPage('pages/coutdownDayDetail/coutdownDayDetail', { id, type, i: String(place) })

/**
 * Passes `isEdit` but no `id`; `editDay` does the reverse.
 */
export const openNewDay = (day: { type: Kind; title?: string }) =>
  openPage('pages/addAnyDays/addDays', { ...day, isEdit: '1' })

export const editDay = ({ id, type }: CountDownDay, open = openPage) =>
  open('pages/addAnyDays/addDays', { id: String(id), type })
