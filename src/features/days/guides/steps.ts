import type { Component } from 'vue'
import IconUnfold from '~icons/ph/arrow-fat-lines-down'
import IconAside from '~icons/ph/arrow-right'
import IconPointing from '~icons/ph/arrow-up-right'
import IconSwipe from '~icons/ph/hand-swipe-left'
import IconHeart from '~icons/ph/heart-fill'

export interface GuideStep {
  /** What is marked as seen when people leave the step; the first step's also says whether the guide is shown. */
  module?: string
  /** Marked in its place when they leave by the button. */
  moduleOfButton?: string
  icon: Component
  /** What stands in “quotation marks” is highlighted. */
  title: string
  text?: string
  examples?: readonly { title: string; text: string; example: string }[]
  /** Just below the first element of the page that matches; `aside` and `corner` point at the edge and the bar's end. */
  place?: { below: string } | 'aside' | 'corner'
}

/** For the list of countdown days. */
export const countdownGuide: readonly GuideStep[] = [
  {
    module: 'countdownDayPlay',
    icon: IconHeart,
    title: '倒数日怎么玩？',
    examples: [
      { title: '1.倒计时：', text: '可添加未来值得期待的日子', example: '如：8个月后可团聚' },
      { title: '2.纪念日：', text: '可纪念我们结婚纪念日已经多久了', example: '如：和ta在一起已经1000天了' },
      { title: '3.生日：', text: '可提醒亲人生日还有多少天', example: '如：父母、朋友、伴侣生日' },
      { title: '4.节日：', text: '可添加重要的庆祝节日', example: '如：中秋节、国庆、春节等' },
    ],
  },
  {
    module: 'signIn',
    moduleOfButton: 'addCountdownDay',
    icon: IconAside,
    title: '新增“签到”',
    text: '每天签到领积分，兑换优惠券~',
    place: 'aside',
  },
  { icon: IconPointing, title: '“添加”按钮搬家啦~', place: 'corner' },
]

/** For the only card of the same list, while it is swiped aside. */
export const swipeGuide: readonly GuideStep[] = [
  {
    module: 'CountdownDayListPlayAnimation',
    icon: IconSwipe,
    title: '向左滑可以“置顶/编辑/删除”哟~',
    place: { below: '.van-swipe-cell' },
  },
]

/** For the assistant's calendar, an element with the class `calendar`: when it is first shown. */
export const unfoldGuide: readonly GuideStep[] = [
  {
    module: 'assistantLeftRight',
    icon: IconUnfold,
    title: '向下滑动日历，可以查看整个月~',
    place: { below: '.calendar' },
  },
]

/** For the same calendar, once it has been unfolded. */
export const turnMonthGuide: readonly GuideStep[] = [
  {
    module: 'assistantGlide',
    icon: IconSwipe,
    title: '左右滑动日历，切换月份试试~',
    place: { below: '.calendar' },
  },
]

/** For one daily sentence, whose picture has the class `sentence-picture`. */
export const sentenceGuide: readonly GuideStep[] = [
  {
    module: 'aWordAdayLeftRight',
    icon: IconSwipe,
    title: '左右滑动，切换每日一言试试~',
    place: { below: '.sentence-picture' },
  },
]
