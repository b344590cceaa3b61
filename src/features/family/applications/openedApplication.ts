import { storedChoice } from '@/core/pages'
import type { FamilyVerifyRow } from '@/core/server'

/** The row that the list hands to the detail, and the account that has opened it. */
export const openedApplication = storedChoice<FamilyVerifyRow & { openedBy?: string }>('storage_key')
