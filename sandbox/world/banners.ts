import { now, timeText } from '../server/clock'
import { type Call, type Data, needs, okByCode, operations } from '../server/operations'
import { registry } from '../server/registry'
import { state } from '../server/state'
import { picture } from './files'
import { paragraphs } from './markup'
import { type Scene, scene } from './scenes'

interface Banner {
  /** Where it is shown, by the names that pages ask for. */
  columns: string[]
  /** Its place in a column, the lowest first; without one it comes behind those that have one. */
  rank?: number
  title: string
  /** The page or outside address that a tap opens. */
  leadsTo?: string
  /** What a tap opens otherwise, one paragraph a line. */
  article?: string
  /** Its picture: as wide as home, lower for a shop, as high as a phone, or for over home. Without any, the title is drawn. */
  wide?: Scene
  strip?: Scene
  poster?: Scene
  panel?: Scene
}

const banners = registry<Banner>('banner')

/** Banners by their ids, for the columns of any page: some pages have no other way in. */
export const addBanners = banners.addAll

const ownBanners = registry<(call: Call) => object[]>('type of own banners')

/** Rows that are chosen for each family, by the type that the app asks for. */
export const addOwnBanners = ownBanners.add

function pictureOf({ title, wide, strip, poster, panel }: Banner, server: string) {
  if (strip) return scene(server, 'strip', strip)
  if (panel) return scene(server, 'panel', panel)
  if (poster) return scene(server, 'poster', poster)
  return wide ? scene(server, 'banner', wide) : picture(server, title)
}

const last = 1000

export function bannerRow(id: string, server: string) {
  const banner = banners.get(id)!
  return {
    id,
    title: banner.title,
    way: banner.leadsTo ? 'direct' : 'text',
    details: banner.leadsTo ?? '',
    path: pictureOf(banner, server),
    status: 'Y',
    show: '1',
  }
}

export const bannerColumn = (name: string, server: string) =>
  banners
    .entries()
    .filter(([, { columns }]) => columns.includes(name))
    .sort(([, a], [, b]) => (a.rank ?? last) - (b.rank ?? last))
    .map(([id]) => bannerRow(id, server))

/** The services answer with a list, which is empty where there is no article. */
function articles(id: string) {
  const { title, article } = banners.get(id) ?? {}
  return article ? [{ title, content: paragraphs(article) }] : []
}

interface Click {
  bannerId: string
  /** How it was filed, or the visit in which it was counted. */
  by: string
  time: string
}
export const bannerClicks = state<Click[]>('bannerClicks', () => [])
const note = ({ bannerId }: Data, by: string) => {
  bannerClicks.push({ bannerId, by, time: timeText() })
  return okByCode('')
}

export default operations({
  getBannerList: needs('paramToken show', ({ data, server }) =>
    okByCode({
      data: bannerColumn(data.paramToken, server),
      ...(data.isNeedCurrentTime && { currentTime: now().getTime() }),
    }),
  ),
  appGetAdvertisingBannerList: needs('paramToken source show', ({ data, server }) =>
    okByCode({ data: bannerColumn(data.paramToken, server) }),
  ),
  home_banner: needs('param_token', ({ data, server }) =>
    okByCode(bannerColumn(data.param_token, server).map(({ id, path }) => ({ id, path }))),
  ),

  getMyBanner: needs('type', (call) => okByCode({ date: ownBanners.get(call.data.type)?.(call) ?? [] })),

  home_bannerdetail: needs('id', ({ data }) => okByCode(articles(data.id))),
  getPopUpBannerList: needs('id', ({ data }) =>
    okByCode({ data: articles(data.id).map(({ content }) => ({ id: data.id, richText: content })) }),
  ),

  save_Or_Update: needs('bannerId recordType', ({ data }) => note(data, data.recordType)),
  enterPage: needs('type', ({ data }) => okByCode({ id: `visit-${data.type}-${bannerClicks.length}` })),
  aiAfterBannerClick: needs('bannerId id= type', ({ data }) => note(data, data.id)),
})
