import type { Kind } from '../record'

interface Suggestion {
  title: string
  type: Kind
}

const suggest = (type: Kind, ...titles: string[]): Suggestion[] => titles.map((title) => ({ title, type }))

/** What families count, for those who have no day yet: shown six at a time. */
export const suggestions = [
  [
    ...suggest('1', '距离相聚', '等你回家'),
    ...suggest('2', '结婚纪念日', '相识100天'),
    ...suggest('3', '亲爱的生日', '宝宝生日'),
  ],
  [
    ...suggest('4', '过年', '中秋节'),
    ...suggest('1', '距离视频会见', '距离与亲人相聚'),
    ...suggest('2', '领证日', '求婚日'),
  ],
  [
    ...suggest('3', '爸爸生日', '妈妈生日'),
    ...suggest('4', '清明节', '重阳节'),
    ...suggest('1', '距离下次相见', '下次寄信时间'),
  ],
] as const
