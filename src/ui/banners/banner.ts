import { askResult, endpointTable, rowsOf } from '@/core/server'

/** One banner as the banner service keeps it. */
export interface BannerItem {
  id: string
  /** Address of the picture. */
  path?: string
  title?: string
  /** "Y" while it is active. */
  status?: string
  /** "1" when it is to be shown. */
  show?: string
  /** "direct" leads to an address, "text" to an article. */
  way?: string
  /** A page of the app, a mark for the WeChat mini program, or an outside address. */
  details?: string
  /** Stands in the place of `details` for pop-ups and notices. */
  url?: string
}

export const isVideo = ({ path = '' }: BannerItem) => !/\.(jpe?g|gif|png|bmp|pic|svg)$/i.test(path)

interface Extra {
  userId?: string
  isNeedCurrentTime?: boolean
  /** Undefined where the service expects none. */
  source?: string
}

/** The banners of one column, in the order in which they are shown. */
export async function fetchBanners(
  paramToken: string,
  extra: Extra = {},
  header?: Record<string, string>,
  endpoint: string = endpointTable.getBannerList,
) {
  const wish = { paramToken, source: 'app', show: 1, ...extra }
  const result = await askResult<{ data?: BannerItem[] } | null>(endpoint, wish, { header })
  return rowsOf(result?.data)
}
