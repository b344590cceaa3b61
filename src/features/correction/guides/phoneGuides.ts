import { device } from '@/platform/device'

/** A page of the phone's settings, and the row that is to be tapped there. */
export interface GuideStep {
  page: string
  rows: readonly string[]
  tap: string
  /** How its switch is to stand afterwards; a row without one leads to the next page. */
  turn?: 'on' | 'off'
}

const app = 'Tamsel'

/** So that a saving phone does not end the app. The makers call it differently, and it lies in different places. */
const guides: Record<string, readonly GuideStep[]> = {
  oppo: [
    { page: '设置', rows: ['通知与状态栏', '应用', '电池', '隐私'], tap: '电池' },
    { page: '电池', rows: ['省电模式', '超级省电模式', '更多设置'], tap: '省电模式', turn: 'off' },
    {
      page: `应用 › ${app} › 耗电管理`,
      rows: ['允许完全后台行为', '允许应用自启动'],
      tap: '允许完全后台行为',
      turn: 'on',
    },
  ],
  samsung: [
    { page: '设置', rows: ['通知', '显示', '电池', '应用程序'], tap: '电池' },
    { page: '电池', rows: ['省电模式', '后台使用限制', '更多电池设置'], tap: '省电模式', turn: 'off' },
    { page: '电池', rows: ['省电模式', '后台使用限制', '更多电池设置'], tap: '后台使用限制' },
    {
      page: '后台使用限制',
      rows: ['休眠的应用程序', '深度休眠的应用程序', '从不休眠的应用程序'],
      tap: '从不休眠的应用程序',
    },
    { page: '从不休眠的应用程序 › 添加', rows: ['日历', app, '天气'], tap: app },
  ],
  vivo: [
    { page: '设置', rows: ['通知与状态栏', '显示与亮度', '电池', '应用与权限'], tap: '电池' },
    { page: '电池', rows: ['省电模式', '超级省电', '后台耗电管理'], tap: '省电模式', turn: 'off' },
    { page: '电池', rows: ['省电模式', '超级省电', '后台耗电管理'], tap: '后台耗电管理' },
    { page: '后台耗电管理', rows: ['日历', app, '天气'], tap: app },
    { page: app, rows: ['智能控制', '允许后台高耗电', '禁止后台运行'], tap: '允许后台高耗电' },
  ],
  xiaomi: [
    { page: '设置', rows: ['通知与状态栏', '省电与电池', '应用设置', '隐私保护'], tap: '省电与电池' },
    { page: '省电与电池', rows: ['省电模式', '超级省电', '电池健康'], tap: '省电模式', turn: 'off' },
    {
      page: `应用设置 › ${app} › 省电策略`,
      rows: ['智能限制后台运行', '无限制', '禁止后台运行'],
      tap: '无限制',
    },
  ],
}

export const ownGuide = () => guides[device.brand.toLowerCase()] ?? guides.xiaomi!

const doing = { on: '打开', off: '关闭' }

export const wordsOf = ({ page, tap, turn }: GuideStep) => `在“${page}”中${turn ? doing[turn] : '点'}“${tap}”`
