import { showToast } from '@/core/notices'
import { openPage, openPath } from '@/core/pages'
import { store } from '@/core/store'
import { installedApps } from '@/platform/installedApps'
import { launchMiniProgram, openOfficialAcountWxMiniProgram, openWxMiniProgram } from '@/platform/wechat'
import { settings } from '@/settings'
import type { BannerItem } from './banner'
import { recordClick } from './clicks'
import { type BannerPlace, targetOf } from './places'

/** The one thing that a tap on a banner does, wherever it stands. Answers whether the banner leads anywhere. */
export function tapBanner(banner: BannerItem, place: BannerPlace): boolean {
  if (place.record) recordClick(banner.id, place.record)
  const target = targetOf(banner, place)
  if (target === 'miniProgram') openMiniProgram()
  else if (target && 'path' in target) openNamedPage(target.path)
  else if (target) void openPage(target.route, target.query)
  return Boolean(target)
}

/** A page of the app that the server has named; people are told when there is none. */
export const openNamedPage = (path: string) => openPath(path) || showToast('该功能暂未开放')

/** Where the server leads: to a page of the app when it begins with "/", otherwise to one of the web. */
export const openAddress = (address: string) =>
  address.startsWith('/') ? openNamedPage(address) : openPage('pages/index/wangye', { src: address })

/** The service's own mini program, for those who have WeChat. */
export const openMiniProgram = () => inWechat(openWxMiniProgram)

/** The mini program that a banner names by its id. */
export const openNamedMiniProgram = ({ details }: BannerItem) =>
  inWechat(() => launchMiniProgram(details || settings.miniProgram))

/** Banners of official accounts follow no place's rule: each names its own page in WeChat. */
export const openOfficialAccount = ({ details = '' }: BannerItem) =>
  inWechat(() => openOfficialAcountWxMiniProgram(details, store.familyinfo.id ?? ''))

/** Who has no WeChat is told so. */
export function inWechat(open: () => Promise<void>) {
  if (installedApps.wechat) void open()
  else showToast('未安装微信')
}
