import { ref, shallowRef, watch } from 'vue'
import { onShow } from '@/core/pages'
import { askRows, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import type { BannerItem } from '@/ui/banners'
import { useShop } from '../useShop'

export interface ShopPlace {
  /** Whose cart it fills; without it that of the shop that was open last. */
  shopType?: 'index'
  /** It sells these alone. */
  category?: string
  /** Of its goods, at first. */
  firstPage?: { pageNo: string; pageSize: string }
  hasBanners?: boolean
  /** People come and go, and read the notice at each visit. */
  isTab?: boolean
}

const ownBanners = { paramToken: 'appScBannerColumn', show: '1', pageNo: '', pageSize: '' }

/** The shop of a page, each time that people come to it: its goods, its banners, and the notice that they read first. */
export function useShopVisit({ shopType, category, firstPage, hasBanners, isTab }: ShopPlace) {
  const { shop, open, listSorted } = useShop({ category, firstPage })

  const banners = shallowRef<readonly BannerItem[]>([])
  const areBannersAwaited = ref(Boolean(hasBanners))
  async function loadBanners() {
    banners.value = await askRows<BannerItem>(endpointTable.getBannerList, ownBanners).catch(
      () => banners.value,
    )
    areBannersAwaited.value = false
  }

  const isNoticeShown = ref(false)
  let isNoticeDue = true
  watch(shop.record, (found) => {
    if (!found?.hasGoods || !isNoticeDue) return
    isNoticeDue = false
    isNoticeShown.value = true
  })

  let isFirstShow = true
  onShow(() => {
    if (shopType) store.shopType = shopType
    if (isFirstShow || isTab) isNoticeDue = !store.backFromShopDetail
    isFirstShow = false
    store.backFromShopDetail = false
    void open()
    if (hasBanners && !banners.value.length) void loadBanners()
  })

  return { shop, listSorted, banners, areBannersAwaited, isNoticeShown }
}
