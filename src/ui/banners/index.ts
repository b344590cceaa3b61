export { default as BannerRow } from './BannerRow.vue'
export { default as BannerSwipe } from './BannerSwipe.vue'
export { type BannerItem, fetchBanners } from './banner'
export { countClick, recordClick, startVisit } from './clicks'
export { type BannerPlace, bannerPlaces } from './places'
export {
  openAddress,
  openMiniProgram,
  openNamedMiniProgram,
  openOfficialAccount,
  tapBanner,
} from './tapBanner'
