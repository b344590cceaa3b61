import type { Goods, GoodsGroup } from '@/core/store'
import { goodsHeight, headingHeight, mostLines } from './rowHeights'

/** The goods of one category. */
export interface Shelf {
  name: string
  groups: GoodsGroup['foods']
}

/** A heading or goods, and where it stands. All lengths are in rpx. */
interface ShelfItem {
  top: number
  height: number
  heading?: string
  goods?: Goods
}

/**
 * In the order of the categories. One without goods keeps its place, and goods of unknown ones come last. Where goods do
 * not say the names of the categories, both lists have the same order.
 */
export function byCategory(
  categories: readonly { name: string }[],
  sections: readonly GoodsGroup[],
): Shelf[] {
  const known = categories.map(({ name }) => name)
  const isNamed = sections.some(({ parentCategory }) => known.includes(parentCategory ?? ''))
  const nameOf = ({ parentCategory }: GoodsGroup, at: number) =>
    (isNamed ? parentCategory : known[at]) || '其他'
  return [...new Set([...known, ...sections.map(nameOf)])].map((name) => ({
    name,
    groups: sections.filter((section, at) => nameOf(section, at) === name).flatMap(({ foods }) => foods),
  }))
}

/**
 * Every height is known beforehand, so that of many goods only the near ones need to be drawn. `letters` says how many
 * times larger than usual they are.
 */
export function layOut(shelves: readonly Shelf[], letters = 1) {
  const items: ShelfItem[] = []
  let height = 0
  function put(item: Pick<ShelfItem, 'heading' | 'goods'>) {
    const own = item.goods ? goodsHeight(item.goods, letters) : headingHeight(letters)
    items.push({ ...item, top: height, height: own })
    height += own
  }

  const tops = shelves.map(({ groups }) => {
    const top = height
    if (!groups.length) put({ heading: '暂无商品' })
    for (const { childCategory, foods } of groups) {
      if (childCategory) put({ heading: childCategory })
      for (const goods of foods) put({ goods })
    }
    return top
  })
  return { items, tops, height, nameLines: mostLines(letters) }
}

/** The shelf at the upper edge. It counts as reached a hair early, since browsers round where they scroll to. */
export const shelfAt = (place: number, tops: readonly number[]) =>
  Math.max(0, tops.filter((top) => top <= place + 4).length - 1)
