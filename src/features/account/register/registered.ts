import { storedChoice } from '@/core/pages'
import type { TypedPhone } from '@/ui'

/** The number that was registered on the way to a binding; it need not be the one that was taken along. */
export const registeredPhone = storedChoice<TypedPhone>('registeredPhone')
