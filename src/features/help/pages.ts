/*
 * Maps the routes of the help pages to their screens, in one group for families and one for
 * everybody. Screens are given as functions around `import()`, so a page's code is loaded when it
 * is first asked for. Three helpers cover the pages that differ only in their props: menus, lists
 * of collected data and texts told apart by a number.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import type { MenuRow } from '@/ui'
import { agreementPage } from '@/ui/screens/agreementPage'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { CollectionName } from './collected/collections'

const menu = (bar: string, rows: MenuRow[]) => ({
  screen: () => import('./HelpMenuPage.vue'),
  props: { bar, rows },
})
/**
 * One page serves four routes. `kind` is typed by the keys of `collections`, so a route cannot
 * name a list that does not exist.
 */
const collected = (kind: CollectionName) => ({
  screen: () => import('./collected/CollectedPage.vue'),
  props: { kind },
})
const serverText = (bar: string, type: number) => agreementPage({ bar, type, empty: '暂无数据' })

/**
 * The two lists for families tell of the account itself and ask for its Alipay binding.
 * `deviceInfo` and `appInfo` show only system, push and version data, and are open to everybody.
 */
export default {
  ...forFamilies({
    'pages/myPackage/feedback/feedback': () => import('./feedback/FeedbackPage.vue'),
    'pages/myPackage/feedback/faceback_suc': vouchedPage(() => import('./feedback/FeedbackSentPage.vue')),
    'pages/myPackage/userInfoConnect/personalData': collected('personalData'),
    'pages/myPackage/userInfoConnect/usageProcess': collected('usageProcess'),
    'pages/myPackage/myServe/myServe': () => import('./service/ContactPage.vue'),
  }),
  ...forEverybody({
    'pages/myPackage/feedback/feedlist': menu('意见反馈', [
      { text: '意见与建议', open: 'pages/myPackage/feedback/feedback' },
      { text: '举报信息', open: 'pages/myPackage/feedback/report' },
    ]),
    'pages/myPackage/feedback/report': () => import('./feedback/ReportPage.vue'),

    'pages/myPackage/userInfoConnect/list': serverText('个人信息收集清单', 1131),
    'pages/myPackage/thirdSdkList/index': serverText('第三方信息共享清单', 1130),
    'pages/myPackage/userInfoConnect/index': () => import('./collected/CollectedMenuPage.vue'),
    'pages/myPackage/userInfoConnect/deviceInfo': collected('deviceInfo'),
    'pages/myPackage/userInfoConnect/appInfo': collected('appInfo'),

    'pages/robot/robotserver': () => import('./service/ChatPage.vue'),

    'pages/myPackage/about_tamsel/about_tamsel': menu('关于Tamsel', [
      { text: '用户服务协议', open: 'pages/xieyi/useragr/useragr' },
      { text: '隐私政策', open: 'pages/xieyi/privacy/privacy' },
      { text: '视讯电话使用协议', open: 'pages/xieyi/aiphone/aiphone' },
      { text: '在线预存使用协议', open: 'pages/xieyi/remit/remit' },
    ]),
    'pages/myPackage/beian/index': () => import('./about/FilingPage.vue'),
  }),
}
