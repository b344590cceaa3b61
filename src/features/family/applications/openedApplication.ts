import { storedChoice } from '@/core/pages'
import type { FamilyVerifyRow } from '@/core/server'

/** The row that the list hands to the detail. */
export const openedApplication = storedChoice<FamilyVerifyRow>('storage_key')
