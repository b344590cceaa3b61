import { endpointTable, rowsOf } from '@/core/server'
import {
  type BannerItem,
  bannerPlaces,
  countClick,
  openOfficialAccount,
  startVisit,
  tapBanner,
} from '@/ui/banners'
import { type Home, unnoticed } from '../home'
import BannerListOffer from './BannerListOffer.vue'

const overHome = '2'
/** By home: the visit in which the clicks on both lists are counted. Only promotions open one. */
const visits = new WeakMap<Home, string>()

async function showList(
  home: Home,
  paramToken: string,
  label: string,
  open: (banner: BannerItem) => boolean,
) {
  const wish = { pageNo: 1, pageSize: 10000, show: '1', paramToken }
  const list = await home
    .find<{ data?: BannerItem[] }>(endpointTable.marks_popup_reg_list, wish)
    .catch(unnoticed)
  const banners = rowsOf(list?.data)
  function tap(banner: BannerItem) {
    countClick(banner.id, visits.get(home) ?? '', overHome)
    return open(banner)
  }
  if (banners.length) void home.ask({ rank: 'offer', view: BannerListOffer, props: { label, banners, tap } })
  return banners.length > 0
}

export async function showPromotions(home: Home, column: string) {
  const isShown = await showList(home, column, '为您推荐', (banner) =>
    tapBanner(banner, bannerPlaces.promotion),
  )
  if (isShown) void startVisit(overHome).then((id) => visits.set(home, id))
}

export const showOfficialAccounts = (home: Home) =>
  showList(home, 'officialaccounts', '公众号', (banner) => {
    openOfficialAccount(banner)
    return false
  })
