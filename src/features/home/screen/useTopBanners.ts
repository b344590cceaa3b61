import { ref, shallowRef } from 'vue'
import { onLoad, onPullDownRefresh } from '@/core/pages'
import { store } from '@/core/store'
import { type BannerItem, fetchBanners } from '@/ui/banners'
import { wait } from '../start/alive'

/** Without an answer the banners stay as they are. */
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
  onLoad(load)
  onPullDownRefresh(() => {
    void load()
    return wait(1000)
  })

  return { banners, isLoading }
}
