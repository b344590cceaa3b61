interface Column {
  title: string
  /** The field of a record that stands below it. */
  field: string
  width?: string
}

export interface RecordKind {
  bar: string
  /** What the server calls the list; it has none for some. */
  action?: string
  columns: Column[]
}

const column = (title: string, field: string, width?: string): Column => ({ title, field, width })

/** What a prison discloses about an inmate, by the last part of its page's route. */
export const kinds = {
  account: {
    bar: '账户月度汇总',
    action: 'queryzhydhz',
    columns: [
      column('月份', 'time'),
      column('收入(￥)', 'income'),
      column('支出(￥)', 'pay'),
      column('余额(￥)', 'balance'),
    ],
  },
  'monthly-examine': {
    bar: '月度考核',
    action: 'queryydkh',
    columns: [column('月份', 'time'), column('月计分', 'byyf'), column('累计计分', 'ljzf')],
  },
  'award-and-punishment': {
    bar: '行政奖惩',
    action: 'queryxzjf',
    columns: [
      column('奖惩时间', 'time', '31%'),
      column('奖惩类型', 'type', '25%'),
      column('原因', 'reason', '44%'),
    ],
  },
  punishment: {
    bar: '刑罚变更',
    action: 'queryxfbg',
    columns: [column('刑期起日', 'xqqr'), column('现刑期止日', 'xxqzr'), column('现刑期', 'xxq')],
  },
  'labor-pay': {
    bar: '劳动报酬',
    action: 'queryldbc',
    columns: [column('月份', 'time'), column('金额(￥)', 'remuneration'), column('备注', 'note')],
  },
  education: {
    bar: '教育考试',
    action: 'queryjyks',
    columns: [
      column('日期', 'time', '30%'),
      column('考试科目', 'subject', '30%'),
      column('分数', 'score', '20%'),
      column('备注', 'note', '20%'),
    ],
  },
  'entry-status': {
    bar: '入监情况',
    columns: [column('入监日期', ''), column('刑期起日', ''), column('刑期止日', ''), column('罪名', '')],
  },
} satisfies Record<string, RecordKind>

export type KindName = keyof typeof kinds
