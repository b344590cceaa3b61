/*
 * Checks how shelves are grouped, laid out and found again from a scroll position, and how sales
 * are worded. Goods here carry little more than an id or a name, which is all that grouping and
 * heights need.
 */
import { expect, it } from 'vitest'
import type { Goods } from '@/core/store'
import { salesText } from '../salesText'
import { byCategory, layOut, shelfAt } from './shelves'

const goods = (id: string) => ({ id }) as Goods
const section = (parentCategory: string | undefined, ...ids: string[]) => ({
  parentCategory,
  foods: [{ childCategory: `${parentCategory}一`, foods: ids.map(goods) }],
})

// One known name among the sections is enough for grouping by name. The section without a name
// then falls to 其他, after the known ones.
it('keeps categories and goods together, whatever the server lists', () => {
  const names = ['文具', '书籍', '日用'].map((name) => ({ name }))
  const shelves = byCategory(names, [
    section('日用', 'soap'),
    section(undefined, 'odd'),
    section('书籍', 'book'),
  ])
  const idsOf = ({ groups }: (typeof shelves)[number]) =>
    groups.flatMap(({ foods }) => foods.map(({ id }) => id))
  expect(shelves.map((shelf) => [shelf.name, ...idsOf(shelf)])).toEqual([
    ['文具'],
    ['书籍', 'book'],
    ['日用', 'soap'],
    ['其他', 'odd'],
  ])
})

// Neither 17 nor 4 is a known category, so sections are matched by position: the first goes to 书籍,
// the second to 日用.
it('goes by the order of both lists where goods name their categories in another way', () => {
  const shelves = byCategory(
    [{ name: '书籍' }, { name: '日用' }],
    [section('17', 'book'), section('4', 'soap')],
  )
  expect(shelves.map(({ name, groups }) => [name, groups[0]?.foods[0]?.id])).toEqual([
    ['书籍', 'book'],
    ['日用', 'soap'],
  ])
})

it('tells the shelf at the upper edge from where each begins', () => {
  const { items, tops, height } = layOut(
    byCategory([{ name: '文具' }, { name: '书籍' }], [section('书籍', 'a', 'b', 'c'), section('日用', 'd')]),
  )
  const end = items[items.length - 1]!
  expect(height).toBe(end.top + end.height)
  expect(tops.map((top) => items.find((item) => item.top === top)?.heading)).toEqual([
    '暂无商品',
    '书籍一',
    '日用一',
  ])
  const [, books = 0, needs = 0] = tops
  // The shelves begin at 0, 80 and 928. With the allowance of 4, place 79 already counts as the
  // second one, while 70 does not.
  expect(
    [0, books - 10, books - 1, books, needs - 10, needs, height].map((place) => shelfAt(place, tops)),
  ).toEqual([0, 0, 1, 1, 1, 2, 2])
  expect(shelfAt(0, [])).toBe(0)
})

it('has one height for all goods in usual letters, and more room for long names in larger ones', () => {
  const foods = ['《活着》', '《乡土中国》精装典藏'].map((name) => ({ name }) as Goods)
  const heights = (letters: number) =>
    layOut([{ name: '书籍', groups: [{ foods }] }], letters).items.map(({ height }) => height)
  // Both names fit in one line of 11 characters, and the words need 100, less than the minimum of
  // 144: 112 + 144 = 256.
  expect(heights(1)).toEqual([256, 256])
  // At twice the size the ten characters take ceil(9 / 4) = 3 lines and the short name one.
  const [short = 0, long = 0] = heights(2)
  // A line holds five characters, but the bracket does not begin the second one.
  expect(long - short).toBe(2 * 84)
})

it.each([
  [undefined, '已售0'],
  [9421, '已售9421'],
  [10_000, '已售10000'],
  [10_001, '已售1万+'],
  ['123456', '已售12万+'],
])('says of %s sales %s', (sales, text) => expect(salesText(sales)).toBe(text))
