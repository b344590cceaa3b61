import { attachPages, type Pages } from '@/core/pages'

const features = import.meta.glob<{ default: Pages }>('../features/*/pages.ts', { eager: true })

export function attachFeatures() {
  for (const feature of Object.values(features)) attachPages(feature.default)
}
