/*
 * Holds the wording, icons and order of the two public-records menus. An entry is a tuple of text,
 * icon and, where there are records to show, a kind; without a kind a tap is answered with the
 * menu's own `missing` text. `satisfies` checks the shape but keeps the literal keys, so that
 * `MenuName` is the union 'prison' | 'institution' and not just string.
 */
import type { Component } from 'vue'
import IconReduction from '~icons/ph/calendar-minus'
import IconExam from '~icons/ph/exam'
import IconPay from '~icons/ph/hand-coins'
import IconEntry from '~icons/ph/identification-card'
import IconScore from '~icons/ph/list-checks'
import IconAward from '~icons/ph/medal'
import IconPhone from '~icons/ph/phone'
import IconSentence from '~icons/ph/scales'
import IconLevel from '~icons/ph/stairs'
import IconMove from '~icons/ph/swap'
import IconAccount from '~icons/ph/wallet'
import type { KindName } from './kinds'

interface RecordsMenu {
  bar: string
  /** What a tap says on an entry that has no records yet. */
  missing: string
  /**
   * The kind decides whether an entry leads to records, separately for each menu: '入监情况' has
   * 'entry-status' for institutions and none for prisons.
   */
  entries: [text: string, icon: Component, kind?: KindName][]
}

/** Prisons and the other institutions disclose much the same, each in its own words and order. */
export const menus = {
  prison: {
    bar: '狱务公开',
    missing: '功能开发中',
    entries: [
      ['账户', IconAccount, 'account'],
      ['入监情况', IconEntry],
      ['分级处遇', IconLevel],
      ['监区调动', IconMove],
      ['刑罚变更', IconSentence, 'punishment'],
      ['行政奖惩', IconAward, 'award-and-punishment'],
      ['减刑假释', IconReduction],
      ['月度考核', IconScore, 'monthly-examine'],
      ['劳动报酬', IconPay, 'labor-pay'],
      ['教育考试', IconExam, 'education'],
      ['亲情电话', IconPhone],
    ],
  },
  institution: {
    bar: '所务公开',
    missing: '该功能暂未开放',
    entries: [
      ['账户', IconAccount, 'account'],
      ['入监情况', IconEntry, 'entry-status'],
      ['刑罚变更', IconSentence, 'punishment'],
      ['行政奖惩', IconAward, 'award-and-punishment'],
      ['月度考核', IconScore, 'monthly-examine'],
      ['劳动报酬', IconPay, 'labor-pay'],
      ['教育考试', IconExam, 'education'],
      ['分级处理', IconLevel],
      ['监区调动', IconMove],
      ['减刑假释', IconReduction],
      ['亲情电话', IconPhone],
    ],
  },
} satisfies Record<string, RecordsMenu>

export type MenuName = keyof typeof menus
