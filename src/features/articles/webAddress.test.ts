/*
 * Checks which addresses `webAddress` lets through and that it restores one split by its path.
 */
import { expect, it } from 'vitest'
import { readPath } from '@/core/pages'
import { webAddress } from './webAddress'

it.each([
  ['https://shop.example/goods?id=7&from=a%26b#top', 'https://shop.example/goods?id=7&from=a%26b#top'],
  [' HTTP://news.example ', 'HTTP://news.example'],
  ['javascript:alert(1)', ''],
  ['data:text/html,<script>alert(1)</script>', ''],
  ['file:///etc/hosts', ''],
  ['//shop.example', ''],
  ['', ''],
])('opens %s as "%s"', (src, address) => {
  expect(webAddress({ src, biaoti: '商城' })).toBe(address)
})

// Reading the path ends `src` at `id=7` and makes `from` a parameter of the page; it is joined on
// again, while `biaoti` is left out.
it('puts an address together again that stood in a path as it is', () => {
  const path = '/pages/index/wangye?src=https://shop.example/goods?id=7&from=home&biaoti=商城'
  expect(webAddress(readPath(path)!.query)).toBe('https://shop.example/goods?id=7&from=home')
})
