import { store } from '@/core/store'

/** Whether the identity of the signed-in family member has been checked. */
export const isRealNamed = () => Boolean(store.familyinfo.idcard?.trim())
