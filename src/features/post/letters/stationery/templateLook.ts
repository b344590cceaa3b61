import type { Priced } from '@/core/format'

/** What people see of a template, whatever it is for. */
export interface TemplateLook {
  id: string
  title: string
  picture?: string
  /** In yuan. */
  price: Partial<Priced>
  /** How often it was used. */
  used?: number
}
