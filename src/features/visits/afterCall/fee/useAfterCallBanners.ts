/*
 * Fetches the banners shown beside a fee and decides what a tap on one does. They are loaded with
 * the page, except after a warden's call, and again whenever the fee changes. A tap is counted
 * against the visit begun on load, then leads either to Douyin or WeChat or to the ordinary
 * handling of banners. A failed fetch is only logged, so the fee itself is not disturbed.
 */
import { type Ref, shallowRef, watch } from 'vue'
import { events } from '@/core/events'
import { showToast } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { openInDouyin } from '@/platform/browser'
import {
  type BannerItem,
  bannerPlaces,
  countClick,
  fetchBanners,
  openNamedMiniProgram,
  recordClick,
  startVisit,
  tapBanner,
} from '@/ui/banners'
import type { PaidCallKind } from './feeTexts'

const column = 'advertisingNew'
const place = bannerPlaces.afterCall

const fetchCallBanners = () => fetchBanners(column, { source: undefined })
const fetchWardenBanners = () =>
  fetchBanners(column, {}, { LOGIN_SOURCE: 'APP' }, endpointTable.appGetAdvertisingBannerList)

function openDouyin({ details = '' }: BannerItem) {
  // Sent before any check, so its listeners hear of the tap even when Douyin is missing or the
  // link does not open.
  events.emit('hasPayApp')
  if (!store.isDouYin) showToast('您还未安装抖音')
  else if (!openInDouyin(details)) showToast('该链接无法打开')
}

function openInWechat(banner: BannerItem) {
  // The server hears of the launch by this question; its answer changes nothing.
  askServer(endpointTable.syCodeList, { type: 'emailVxFirsthandId' }).catch(() => {})
  openNamedMiniProgram(banner)
}

function otherAppOf({ details, way, status }: BannerItem) {
  // Douyin is looked for first: a banner whose details name it goes there even when its `way` is
  // "vx".
  if (details?.includes('snssdk1128')) return openDouyin
  return way === 'vx' && status?.trim() === 'Y' ? openInWechat : undefined
}

/** The banners beside a fee, renewed with it. After a warden's call they count no visit and open no other app. */
export function useAfterCallBanners(kind: PaidCallKind, fee: Ref<unknown>) {
  const isWarden = kind === 'warden'
  // The list is replaced as a whole; a change inside one banner would not be noticed by a shallow
  // ref.
  const banners = shallowRef<BannerItem[]>([])
  let visit = ''

  const find = latestOnly(isWarden ? fetchWardenBanners : fetchCallBanners, (found) => {
    banners.value = found
  })
  const load = () => find().catch((failure) => console.warn('The banners did not arrive', failure))
  watch(fee, load)
  onLoad(async () => {
    // A warden's page stops here, so it starts no visit and gets its first banners when `fee`
    // changes.
    if (isWarden) return
    // Not awaited, so the start of the visit does not wait for the banners.
    void load()
    visit = await startVisit('1')
  })

  function open(banner: BannerItem) {
    store.qdpop = false
    if (!isWarden) countClick(banner.id, visit, '1')
    const otherApp = isWarden ? undefined : otherAppOf(banner)
    if (!otherApp) return tapBanner(banner, place)
    // `tapBanner` is told the place itself; on the way to another app it is not called, so the
    // click is recorded here.
    recordClick(banner.id, place.record)
    otherApp(banner)
  }

  return { banners, open }
}
