/*
 * Maps routes to the screens that show agreements, notes and web pages. Most agreements have a
 * fixed type number, while the notes on booking and the samples work theirs out from what they are
 * given. Screens named by a function are imported only when that function is called.
 */
import { entryOf } from '@/core/format'
import { forEverybody } from '@/core/pages'
import { settings } from '@/settings'
import { agreementPage } from '@/ui/screens/agreementPage'

/** What to know before each kind of booking, by the name that its menu gives. */
const bookingNotes = { shixun: 10, xc: 11, long: 14, long_ls: 40 }

/** Pushes may name these routes, which have nothing to show: people can at least go back. */
const barAlone = (title: string) => ({
  // Both routes made here share the bar as their whole screen and differ in the title alone.
  screen: () => import('@/ui/bars/NavigationBar.vue'),
  props: { title, isBack: true },
})

/**
 * The keys are the addresses by which pages are opened, so renaming one breaks every link that
 * still uses it.
 */
export default forEverybody({
  'pages/xieyi/useragr/useragr': agreementPage({ bar: 'Tamsel平台服务协议', type: 1 }),
  'pages/xieyi/privacy/privacy': agreementPage({ bar: '隐私政策', type: 2 }),
  'pages/xieyi/family_phone/family_phone': agreementPage({ bar: '使用说明', type: 5 }),
  'pages/xieyi/aiphone/aiphone': agreementPage({ bar: '亲情电话使用协议', type: 8 }),
  'pages/xieyi/remit/remit': agreementPage({ bar: '在线预存使用协议', type: 9 }),
  'pages/xieyi/zhuanjiaxuzhi/zhuanjiaxuzhi': agreementPage({ bar: '认证服务协议', type: 12 }),
  'pages/xieyi/tixian/tixian': agreementPage({ bar: '提现说明', type: 13, empty: '暂无说明' }),
  'pages/xieyi/sheqv/sheqv': agreementPage({
    bar: 'Tamsel社区规范',
    type: 23,
    empty: '暂无数据',
    isRefreshable: true,
  }),
  'pages/xieyi/book_phone/book_phone': agreementPage({
    bar: '使用说明',
    // Without a type it falls back to 'shixun' and so to 10; 'long' gives 14.
    type: ({ type = 'shixun' }) => entryOf(bookingNotes, type),
  }),
  'pages/xieyi/anli/anli': agreementPage({ bar: '查看样例', type: ({ type }) => type, keepsLines: true }),

  'pages/index/banner_detail': () => import('@/ui/banners/BannerArticle.vue'),
  'pages/index/richtext': () => import('./AdvertPage.vue'),
  'pages/index/wangye': () => import('./WebPage.vue'),
  'pages/advertise/advertise': { screen: () => import('./WebPage.vue'), props: { src: settings.testPage } },
  'pages/policeBridge/index': barAlone('dav'),
  'pages/home/redenvelope/envelope': barAlone('红包弹框'),
})
