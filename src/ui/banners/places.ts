import type { Route } from '@/core/pages'
import { settings } from '@/settings'
import type { BannerItem } from './banner'

export type RecordType = 'TMS_BANNER_MANAGE' | 'POP_UP_BANNER' | 'TER_FMC_LEDNOTICE' | 'SYSTEM_PUSH'

/** What tells one place with banners from another. */
export interface BannerPlace {
  /** How the server files the clicks; without it they are only counted, see `countClick`. */
  record?: RecordType
  /** Opens whatever the banner's `status` says. */
  anyStatus?: true
  /** Where the target of the way "direct" stands. */
  target?: 'url'
  /** The `details` that stand for the WeChat mini program. */
  miniProgram?: readonly string[]
  /** The web view shows the banner's title above the page. */
  isTitled?: true
  /** The page with the banner's text, and what it is told beside the id. */
  article: Route
  more?: Record<string, string>
  /** The article opens for every way but "direct", not for "text" alone. */
  anyWay?: true
}

const ownProgram = [settings.miniProgram]
const article = 'pages/index/banner_detail'

/** `tapBanner` takes any `BannerPlace`: a page whose rule is not among these brings its own. */
export const bannerPlaces = {
  home: { record: 'TMS_BANNER_MANAGE', miniProgram: ['app2wx', ...ownProgram], article },
  startAdvert: {
    record: 'TMS_BANNER_MANAGE',
    miniProgram: ownProgram,
    isTitled: true,
    article,
    anyWay: true,
  },
  marketing: {
    record: 'POP_UP_BANNER',
    anyStatus: true,
    target: 'url',
    miniProgram: ownProgram,
    article: 'pages/index/richtext',
    anyWay: true,
  },
  /** The lists over home after a booking or a verified relation. */
  promotion: { miniProgram: ownProgram, isTitled: true, article, anyWay: true },
  /** The head of a service's own home: letters, shop. */
  service: { record: 'TMS_BANNER_MANAGE', article },
  afterCall: { record: 'TMS_BANNER_MANAGE', article, anyWay: true },
  announcement: {
    record: 'TER_FMC_LEDNOTICE',
    target: 'url',
    article: 'pages/notice/detail',
    more: { type: 'notice' },
  },
  push: {
    record: 'SYSTEM_PUSH',
    anyStatus: true,
    target: 'url',
    article: 'pages/notice/components/tuisong',
  },
} satisfies Record<string, BannerPlace>

/** What a tap leads to. */
type Target = 'miniProgram' | { path: string } | { route: Route; query: Record<string, string> }

export function targetOf(banner: BannerItem, place: BannerPlace): Target | undefined {
  const { id, status, way, details = '', title = '' } = banner
  if (!place.anyStatus && status?.trim() !== 'Y') return undefined
  if (way !== 'direct') {
    const hasArticle = place.anyWay || way === 'text'
    return hasArticle ? { route: place.article, query: { id, ...place.more } } : undefined
  }
  const address = (place.target === 'url' ? banner.url : details) ?? ''
  if (address.startsWith('/')) return { path: address }
  if (place.miniProgram?.includes(details)) return 'miniProgram'
  return { route: 'pages/index/wangye', query: { src: address, ...(place.isTitled && { biaoti: title }) } }
}
