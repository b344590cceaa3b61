import { expect, it } from 'vitest'
import { readPath } from './query'

const shop = 'https://shop.example/goods?id=7&tel=+86+139&back=%2Fa%3Fb%3D1%2526#top'

it.each([
  ['a plus as it is, and a blank', 'name=王+兰%20%2B1', { name: '王+兰 +1' }],
  ['a web address as it is', `src=${shop}`, { src: shop }],
  ['one before its title', `src=${shop}&biaoti=%E5%95%86%E5%9F%8E`, { src: shop, biaoti: '商城' }],
  ['one behind its title', `biaoti=商城&src=${shop}`, { src: shop, biaoti: '商城' }],
  ['one that is encoded as a whole', `src=${encodeURIComponent(shop)}&id=1`, { src: shop, id: '1' }],
])('reads from a path %s', (_, query, read) => {
  expect(readPath(`/pages/index/wangye?${query}`)).toEqual({ route: 'pages/index/wangye', query: read })
})
