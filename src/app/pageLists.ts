import type { Pages } from '@/core/pages'

/** The list of every feature by its file. They are gathered here to travel in one request. */
export const pageLists = import.meta.glob<Pages>('../features/**/pages.ts', {
  eager: true,
  import: 'default',
})
