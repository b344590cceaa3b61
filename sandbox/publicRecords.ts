/*
 * Answers the app's requests for what a prison discloses about an inmate, with records computed
 * from today's date so that they stay recent. The action names the table, the code in the filter
 * names the inmate, and the page is cut last. Importing the module also adds the banner and the
 * panel entry that lead there.
 */
import { dayText } from './server/clock'
import { needs, okByCode, operations, page, refuse } from './server/operations'
import { panelPages } from './server/panelPages'
import { addBanners } from './world/banners'
import { inmatesOf } from './world/people'
import { unit } from './world/units'

type Row = Record<string, string | number>

/** "2024-03", so many months ago. */
function month(ago: number) {
  // Date.UTC carries months over the year: in March, 3 months ago is month -1, last year's
  // December. Day 1 keeps a 31st from slipping into the next month. A negative number looks ahead.
  const today = new Date(dayText())
  return new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() - ago, 1)).toISOString().slice(0, 7)
}
/**
 * Starts with last month and counts nth down to 1, so running totals are highest in the newest
 * row: of 24 months it has nth 24 and a balance of 500 + 960 = 1460.
 */
const lastMonths = (count: number, row: (time: string, nth: number) => Row) =>
  Array.from({ length: count }, (_, index) => row(month(index + 1), count - index))

/** What a prison discloses, by the action that asks for it; the newest first. `served` are the months behind them. */
const disclosed = (served: number): Record<string, Row[]> => ({
  queryzhydhz: lastMonths(served, (time, nth) => ({
    time,
    income: (300).toFixed(2),
    pay: (260).toFixed(2),
    balance: (500 + nth * 40).toFixed(2),
  })),
  queryydkh: lastMonths(served, (time, nth) => ({ time, byyf: 100, ljzf: nth * 100 })),
  queryxzjf: [
    { time: `${month(4)}-18`, type: '表扬', reason: '积极参加劳动，完成生产任务' },
    { time: `${month(11)}-06`, type: '警告', reason: '未按规定整理内务' },
  ],
  queryxfbg: [{ xqqr: `${month(served)}-12`, xxqzr: `${month(-14)}-11`, xxq: '三年二个月' }],
  queryldbc: lastMonths(served, (time, nth) => ({
    time,
    remuneration: (80 + (nth % 5) * 6).toFixed(2),
    note: nth % 5 === 4 ? '超额完成' : '',
  })),
  queryjyks: [
    { time: `${month(2)}-20`, subject: '法律常识', score: 86, note: '合格' },
    { time: `${month(8)}-21`, subject: '职业技能（电工）', score: 91, note: '良好' },
  ],
})

addBanners({
  'public-records': {
    columns: ['appBannerColumn'],
    rank: 30,
    title: '狱务公开',
    leadsTo: '/pages/myPackage/public-routine/public-routine',
    wide: { lines: ['狱务公开'], note: '了解亲人的学习和生活', picture: 'letter' },
  },
})

panelPages('公开信息', { 所务公开: 'pages/index/suowgk' })

export default operations({
  affairs_do: needs(
    'action data.filter.code data.filter.status data.params.pageNo data.params.pageSize',
    ({ data: { action, data: asked }, caller }) => {
      // Searches only the caller's own inmates, so a code of someone else's is refused.
      const inmate = inmatesOf(caller).find(({ code }) => code === asked.filter.code)
      if (!inmate) return refuse('您未关联该服刑人员')
      const all = unit(inmate.syoufk).type === 'JIANYU' ? disclosed(24)[action] : []
      // An unknown action finds no table and is answered with an empty page, like units of another
      // type.
      const { data: rows, pageCount } = page(all ?? [], asked.params)
      return okByCode({ rows, params: { ...asked.params, totalPage: pageCount } })
    },
  ),
})
