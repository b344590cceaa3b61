import { storedChoice } from '@/core/pages'
import type { SentApplication } from './sentApplications'

/** The row that the list hands to the detail. */
export const openedApplication = storedChoice<SentApplication>('storage_key')
