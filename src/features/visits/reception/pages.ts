/*
 * Maps the routes of the reception to their pages and hands the map to `forFamilies`. Pages given
 * as a dynamic import are loaded when their function is called, while the two notices are built
 * here from options. `sentTalk.ts` and the step composables open these pages by the same strings,
 * so a key renamed here must change there too.
 */
import { forFamilies } from '@/core/pages'
import { bookingNotice } from '@/features/visits/notices'
import { agreementPage } from '@/ui/screens/agreementPage'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/reception/main_page': () => import('./ReceptionHomePage.vue'),
  'pages/reception/instruction': agreementPage({
    bar: '使用说明',
    type: 31,
    empty: '暂无相关信息',
    otherwise: '网络连接失败，请检查网络状态',
  }),

  'pages/reception/needKnow': bookingNotice({
    bar: '预约须知',
    type: 30,
    next: 'pages/reception/selSyoufk',
    canBeSkipped: true,
  }),
  'pages/reception/selSyoufk': () => import('./steps/TalkUnitPage.vue'),
  'pages/reception/selWarden': () => import('./steps/WardenPage.vue'),
  'pages/reception/selTime': () => import('./steps/TalkTimePage.vue'),
  'pages/reception/subSuccess': vouchedPage(() => import('./steps/TalkSubmittedPage.vue')),

  'pages/reception/dataRecord': () => import('./records/TalkListPage.vue'),
  'pages/reception/dataDetail': () => import('./records/TalkPage.vue'),
})
