import { askAccepted, type Endpoint } from '@/core/server'
import { store } from '@/core/store'

/** Asks the service that pays money out, which knows a family by its number and password and wants its id besides. */
export function askWalletService<Result>(endpoint: Endpoint, data: object = {}) {
  const wish = { ...data, userId: store.familyinfo.id }
  return askAccepted<Result | null>(endpoint, wish, { by: 'httpbd' })
}
