/** How a page scrolls by itself: at once for those who have asked their phone for less motion. */
export const scrollManner = (): ScrollBehavior =>
  matchMedia('(prefers-reduced-motion: reduce)').matches ? 'auto' : 'smooth'
