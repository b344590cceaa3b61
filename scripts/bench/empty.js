import { Badge, Loading, Popup, PullRefresh, Swipe, SwipeItem, Toast } from 'vant/es'
import 'vant/es/badge/style/index'
import 'vant/es/loading/style/index'
import 'vant/es/popup/style/index'
import 'vant/es/pull-refresh/style/index'
import 'vant/es/swipe/style/index'
import 'vant/es/swipe-item/style/index'
import 'vant/es/toast/style/index'
import { createApp, h } from 'vue'

// The kit's share of home's start: three widgets are drawn at once, the others are only loaded by then.
const page = () => h(PullRefresh, () => [h(Loading), h(Badge, () => h('button', '就绪'))])
createApp(page).use(Swipe).use(SwipeItem).use(Popup).use(Toast).mount('#app')
