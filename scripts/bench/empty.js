import { Badge, Loading, Popup, PullRefresh, Swipe, SwipeItem, Toast } from 'vant/es'
import 'vant/es/badge/style/index'
import 'vant/es/loading/style/index'
import 'vant/es/popup/style/index'
import 'vant/es/pull-refresh/style/index'
import 'vant/es/swipe/style/index'
import 'vant/es/swipe-item/style/index'
import 'vant/es/toast/style/index'
import { createApp, h } from 'vue'

// What the kit costs by itself: one of each widget that home uses, with nothing in them but a button.
const widgets = () => [
  h(Swipe, () => h(SwipeItem, () => h(Loading))),
  h(Badge, () => h('button', '就绪')),
  h(Popup),
  h(Toast),
]
createApp(() => h(PullRefresh, widgets)).mount('#app')
