import { Badge, Loading, Popup, PullRefresh, Swipe, SwipeItem, Toast } from 'vant/es'
import 'vant/es/badge/style/index'
import 'vant/es/loading/style/index'
import 'vant/es/popup/style/index'
import 'vant/es/pull-refresh/style/index'
import 'vant/es/swipe/style/index'
import 'vant/es/swipe-item/style/index'
import 'vant/es/toast/style/index'
import { createApp, h, ref } from 'vue'

// What the kit costs by itself: one of each widget that home uses, with nothing in them but a button.
const widgets = () => [
  h(Swipe, () => h(SwipeItem, () => h(Loading))),
  h(Badge, () => h('button', '就绪')),
  h(Popup),
  h(Toast),
]
const first = () => h('main', { onClick: open }, widgets())
/** What a tap opens. With so many of each it costs as much as a usual page of the app. */
const next = () => h('main', { id: 'next' }, [1, 2, 3, 4].map(widgets))

const isOpen = ref(false)
function open() {
  history.pushState(null, '')
  isOpen.value = true
}
addEventListener('popstate', () => {
  isOpen.value = false
})
createApp(() => h(PullRefresh, isOpen.value ? next : first)).mount('#app')
