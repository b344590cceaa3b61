import { ref, shallowRef } from 'vue'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { type BannerItem, fetchBanners } from '@/ui/banners'

/** Without an answer the banners stay as they are; where none have arrived yet, each visit asks again. */
export function useTopBanners() {
  const banners = shallowRef<readonly BannerItem[]>([])
  const isLoading = ref(true)

  async function load() {
    try {
      banners.value = await fetchBanners('appBannerColumn', { userId: store.familyinfo.id })
    } catch (failure) {
      console.warn('The banners did not arrive', failure)
    }
    isLoading.value = false
  }
  onShow(() => {
    if (!banners.value.length) void load()
  })
  onPullDownRefresh(() => {
    void load()
    return pause(1000)
  })

  return { banners, isLoading }
}
