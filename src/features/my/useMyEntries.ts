/*
 * Builds the menu of the personal page as groups of rows. The whole menu is one computed value, so
 * the balance and the version on it follow their sources. A row opens either a plain route or a
 * function; the functions serve rows that go through the sign-in helpers, need a query, or must
 * first find out where to lead.
 */
import { computed } from 'vue'
import { openPage, type Query, type Route } from '@/core/pages'
import { store } from '@/core/store'
import { moneyText } from '@/features/money/wallet'
import { device } from '@/platform/device'
import { type MenuRow, openSignedIn, whenSignedIn } from '@/ui'
import IconFiling from '~icons/ph/certificate'
import IconFeedback from '~icons/ph/chat-teardrop-text'
import IconRecords from '~icons/ph/clipboard-text'
import IconUpdate from '~icons/ph/cloud-arrow-down'
import IconDeposit from '~icons/ph/hand-coins'
import IconService from '~icons/ph/headset'
import IconInformation from '~icons/ph/identification-card'
import IconAbout from '~icons/ph/info'
import IconOrders from '~icons/ph/package'
import IconGuide from '~icons/ph/question'
import IconSharing from '~icons/ph/share-network'
import IconSafety from '~icons/ph/shield-check'
import IconPermissions from '~icons/ph/sliders-horizontal'
import IconOther from '~icons/ph/squares-four'
import IconCoupon from '~icons/ph/ticket'
import IconPerson from '~icons/ph/user-circle'
import IconBalance from '~icons/ph/wallet'
import { useBalance } from './useBalance'

/**
 * Returns a handler instead of opening at once. The menu is built anew whenever a value in it
 * changes, and without the inner function each of those runs would open the pages.
 */
const own = (route: Route, query?: Query) => () => openSignedIn(route, query)

export function useMyEntries(checkUpdate: () => unknown) {
  // Called outside the computed value because it registers a watcher and an `onShow` hook, which
  // would otherwise be registered again each time the menu is built.
  const { balance, openBalance, openDeposit } = useBalance()

  // Spread into its group as a list of one on Android and as an empty list elsewhere, so other
  // platforms get no hole among the rows.
  const permissions: MenuRow = { icon: IconPermissions, text: '权限设置', open: 'pages/shejiao/direct' }

  return computed<MenuRow[][]>(() => [
    [
      { icon: IconPerson, text: '个人信息', open: own('pages/myPackage/my-info/my-info') },
      { icon: IconSafety, text: '账号安全', open: own('pages/myPackage/user_safe/user_safe') },
      { icon: IconRecords, text: '办事记录', open: own('pages/record/record') },
      { icon: IconOrders, text: '我的订单', open: own('pages/e_mailbox/mail_order', { source: 'my' }) },
    ],
    [
      {
        icon: IconBalance,
        text: '视频电话余额',
        value: moneyText(balance.value),
        // A fixed route would not do: `openBalance` first fetches the linked units and chooses
        // between two pages by how they are paid.
        open: () => whenSignedIn(openBalance),
      },
      { icon: IconDeposit, text: '押金', open: () => whenSignedIn(openDeposit) },
      { icon: IconCoupon, text: '优惠券', open: () => openPage('pages/myProperty/coupon', { name: 1 }) },
      { icon: IconOther, text: '其它服务', open: 'pages/myPackage/otherService/index' },
    ],
    [
      { icon: IconGuide, text: '操作指南', open: 'pages/operationGuide/operationGuide' },
      { icon: IconService, text: '联系客服', open: own('pages/robot/robotserver') },
      { icon: IconFeedback, text: '意见反馈', open: own('pages/myPackage/feedback/feedlist') },
      { icon: IconFiling, text: 'APP备案信息', open: 'pages/myPackage/beian/index' },
    ],
    [
      { icon: IconInformation, text: '个人信息收集清单', open: own('pages/myPackage/userInfoConnect/list') },
      { icon: IconSharing, text: '第三方信息共享清单', open: 'pages/myPackage/thirdSdkList/index' },
      ...(device.platform === 'android' ? [permissions] : []),
      { icon: IconAbout, text: '关于Tamsel', open: 'pages/myPackage/about_tamsel/about_tamsel' },
      { icon: IconUpdate, text: '检查更新', value: store.versionName ?? '', open: checkUpdate },
    ],
  ])
}
