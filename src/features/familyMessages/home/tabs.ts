import { ref } from 'vue'
import { showToast } from '@/core/notices'
import IconLetters from '~icons/ph/envelope-simple'
import IconLettersOn from '~icons/ph/envelope-simple-fill'
import IconHome from '~icons/ph/house'
import IconHomeOn from '~icons/ph/house-fill'
import IconPhotos from '~icons/ph/image'
import IconPhotosOn from '~icons/ph/image-fill'
import IconPlans from '~icons/ph/package'
import IconPlansOn from '~icons/ph/package-fill'
import IconOrders from '~icons/ph/receipt'
import IconOrdersOn from '~icons/ph/receipt-fill'
import IconVideos from '~icons/ph/video-camera'
import IconVideosOn from '~icons/ph/video-camera-fill'
import { type MessageKind, tabPath } from '../service'

/** Each by its number in a tab path, in the order of the bar. */
export const everyTab = [
  { name: '0', text: '首页', icon: IconHome, iconOn: IconHomeOn },
  { name: '1', text: '家书', icon: IconLetters, iconOn: IconLettersOn },
  { name: '2', text: '视频', icon: IconVideos, iconOn: IconVideosOn },
  { name: '5', text: '相片', icon: IconPhotos, iconOn: IconPhotosOn },
  { name: '3', text: '我的服务', icon: IconPlans, iconOn: IconPlansOn },
  { name: '4', text: '订单记录', icon: IconOrders, iconOn: IconOrdersOn },
] as const
export type TabName = (typeof everyTab)[number]['name']

/** Grows with every way to a tab, also where the path stays the same: people may have chosen another part there since. */
export const tabArrivals = ref(0)

export function showTab(path: string) {
  tabPath.value = path
  tabArrivals.value++
}

export function showPlans({ plans = '3-0' }: MessageKind, word: string) {
  showTab(plans)
  showToast(`请先开通${word}服务`)
}
