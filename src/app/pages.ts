import { attachLater, attachPages, type Pages } from '@/core/pages'

const atOnce = import.meta.glob<Pages>('../features/home/pages.ts', { eager: true, import: 'default' })

/** Only home's list comes with the app, so that the start does not grow with the number of pages. */
export function attachFeatures() {
  for (const pages of Object.values(atOnce)) attachPages(pages)
  attachLater(async () => Object.values((await import('./pageLists')).pageLists))
}
