/*
 * Feeds the start pane with banners, news lines and a loading flag. When the page shows for a
 * signed-in family, the gift is refreshed without being waited for, while banners and news load
 * side by side. A list that is filled already is not fetched again.
 */
import { ref, shallowRef } from 'vue'
import { onShow } from '@/core/pages'
import { askResult, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { refreshGift } from '@/features/post/letterGift'
import { type BannerItem, fetchBanners } from '@/ui/banners'
import { endpoints } from '../endpoints'

/** All of it may be missing: the ways into the service are there without an answer, and stay in their place. */
export function useStartPane() {
  const banners = shallowRef<readonly BannerItem[]>([])
  const news = shallowRef<readonly string[]>([])
  // Starts false without a family: `onShow` returns early then and would not lower it.
  const isLoading = ref(Boolean(store.familyinfo.id))

  async function loadBanners() {
    banners.value = await fetchBanners('mailAppBannerColumn', {}, { LOGIN_SOURCE: 'APP' })
  }
  async function loadNews() {
    news.value = rowsOf(await askResult<string[]>(endpoints.letterNews))
  }
  const missed = (failure: unknown) => console.warn('A part of the letter home did not arrive', failure)

  onShow(async () => {
    if (!store.familyinfo.id) return
    refreshGift().catch(missed)
    // Each load catches its own failure, so the other still arrives and the flag still falls; a
    // list left empty is asked for again on the next show.
    await Promise.all([
      banners.value.length || loadBanners().catch(missed),
      news.value.length || loadNews().catch(missed),
    ])
    isLoading.value = false
  })

  return { banners, news, isLoading }
}
