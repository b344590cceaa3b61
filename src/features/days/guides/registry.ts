import { type Route, topRoute } from '@/core/pages'
import { keepOpenly } from '@/core/store'

/** `isComputerSecurity` is true for a guide that people have seen, or that is not to be shown. */
interface GuideItem {
  module: string
  desc: string
  isComputerSecurity: boolean
}

interface GuidePageEntry {
  path: Route
  name: string
  computerSecurity: GuideItem[]
}

const key = 'calendarRouters'

/** What a phone begins with. The two hints for the calendar are kept under each other's label. */
const calendarRoutersList: readonly GuidePageEntry[] = [
  {
    path: 'pages/index/home',
    name: '首页',
    computerSecurity: [{ module: 'entrance', desc: '日历入口引导', isComputerSecurity: true }],
  },
  {
    path: 'components/c-calendar/calendarTabBar',
    name: '倒数日',
    computerSecurity: [
      { module: 'countdownDayPlay', desc: '倒数日怎么玩引导', isComputerSecurity: false },
      { module: 'signIn', desc: '签到引导', isComputerSecurity: false },
      { module: 'addCountdownDay', desc: '倒数日添加', isComputerSecurity: false },
      { module: 'CountdownDayListPlayAnimation', desc: '倒数日删除引导', isComputerSecurity: true },
      { module: 'assistantGlide', desc: '日历向下滑动', isComputerSecurity: false },
      { module: 'assistantLeftRight', desc: '日历左右滑动', isComputerSecurity: false },
    ],
  },
  {
    path: 'pages/addAnyDays/dayDetail/aDayDetai',
    name: '每日一言详情',
    computerSecurity: [
      { module: 'aWordAdayLeftRight', desc: '每日一言详情左右滑动', isComputerSecurity: false },
    ],
  },
]

function readRegistry(otherwise: readonly GuidePageEntry[]): GuidePageEntry[] {
  const fresh = JSON.stringify(otherwise)
  try {
    return JSON.parse(localStorage.getItem(key) ?? fresh)
  } catch {
    return JSON.parse(fresh)
  }
}

const findItem = (pages: readonly GuidePageEntry[], module?: string, route?: Route) =>
  pages.find(({ path }) => path === route)?.computerSecurity.find((item) => item.module === module)

/** A guide as this phone knows it. There is none before the first `getRuleMap`. */
export const getRuleMapValue = (module: string, route = topRoute()) =>
  findItem(readRegistry([]), module, route)

/** Marks a guide as seen. Without a module it only keeps the list, from which on guides are shown. */
export function getRuleMap(module?: string, route = topRoute(), defaults = calendarRoutersList) {
  const pages = readRegistry(defaults)
  const item = findItem(pages, module, route)
  if (item) item.isComputerSecurity = true
  keepOpenly(key, JSON.stringify(pages))
  return item
}
