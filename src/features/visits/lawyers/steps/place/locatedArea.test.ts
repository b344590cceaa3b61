/*
 * Checks, against the table that `loadDivisions` gives, that `locatedArea` makes one district of
 * what a phone tells, or nothing when the names do not settle it.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadDivisions, type Region } from '@/ui/region/regions'
import { locatedArea } from './locatedArea'

let divisions: Region[]
beforeAll(async () => {
  divisions = await loadDivisions()
})

// Each row holds a title, the address and the code expected of the third entry, the district. An
// empty address gives the usual district, while a name found under two cities gives undefined.
test.each([
  ['nothing', {}, '110105'],
  ['a city', { province: '广东省', city: '广州市', district: '天河区' }, '440106'],
  ['a municipality, named twice', { province: '上海市', city: '上海市', district: '徐汇区' }, '310104'],
  ['a county right beneath its province', { province: '湖北省', district: '仙桃市' }, '429004'],
  ['a city without districts', { province: '广东省', city: '东莞市' }, '441999'],
  ['a province alone', { province: '吉林省' }, undefined],
  ['a name that two cities have', { province: '江苏省', district: '鼓楼区' }, undefined],
  ['a district that the table lacks', { province: '广东省', city: '广州市', district: '某区' }, undefined],
])('finds the district of a phone that tells %s', (_, address, code) =>
  expect(locatedArea(divisions, address)?.[2]?.code).toBe(code),
)
