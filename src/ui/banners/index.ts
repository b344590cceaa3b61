export { default as BannerRow } from './BannerRow.vue'
export { default as BannerStage } from './BannerStage.vue'
export { default as BannerSwipe } from './BannerSwipe.vue'
export { type BannerItem, fetchBanners } from './banner'
export { countClick, recordClick, startVisit } from './clicks'
export { type BannerPlace, bannerPlaces } from './places'
export { default as ServiceMenu } from './ServiceMenu.vue'
export {
  inWechat,
  openAddress,
  openMiniProgram,
  openNamedMiniProgram,
  openNamedPage,
  openOfficialAccount,
  tapBanner,
} from './tapBanner'
