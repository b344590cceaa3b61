import { expect, it } from 'vitest'
import { provinceList, startProvince } from './provinces'

const provinces = provinceList({
  abroad: null,
  north: [
    { name: '北京', mapid: '110000' },
    { name: '河北', mapid: '130000' },
  ],
  south: [{ name: '广东', mapid: '440000' }],
})

it.each([
  ['what was chosen before', '河北', '广东省', '河北'],
  ['where the phone is', undefined, '广东省', '广东'],
  ['the first one for a place that is not listed', undefined, '台湾省', '北京'],
  ['the first one when nothing is known', undefined, undefined, '北京'],
])('starts with %s', (_, chosen, located, name) =>
  expect(startProvince(provinces, chosen, located)?.name).toBe(name),
)
