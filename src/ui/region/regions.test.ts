/*
 * Checks the two place tables as they are really loaded, without mocks. The regions are read once
 * before the tests and only walked afterwards: `choose` goes down them name by name and gives the
 * text that would be stored. The last test loads the divisions instead and looks up their codes.
 */
import { beforeAll, expect, test } from 'vitest'
import { areaText, loadDivisions, loadRegions, type Region } from './regions'

let provinces: Region[]
beforeAll(async () => {
  provinces = await loadRegions()
})

/** Chooses name after name; fails when a name is missing or the choice ends early or late. */
function choose(...names: string[]) {
  const chosen: Region[] = []
  let places: Region[] | undefined = provinces
  for (const name of names) {
    const region: Region | undefined = places?.find((place) => place.name === name)
    if (!region) throw new Error(`${name} is not offered`)
    chosen.push(region)
    places = region.places
  }
  // The last place chosen must have no list below it. With 河北省 and 石家庄市 alone a list would be left
  // over, and this fails; one name too many throws in the loop.
  expect(places).toBeUndefined()
  return areaText(chosen)
}

// Some provinces offer their districts directly, so two names end the choice. Blanks inside a
// name, as in 蓟  县, must survive, since the table's lists are split at commas alone.
test.each([
  [['北京市', '东城区'], '北京市东城区'],
  [['天津市', '蓟  县'], '天津市蓟  县'],
  [['香港', '其他'], '香港其他'],
  [['澳门', '路凼'], '澳门路凼'],
  [['河北省', '石家庄市', '长安区'], '河北省石家庄市长安区'],
  [['河北省', '石家庄市', '郊  区'], '河北省石家庄市郊  区'],
  [['重庆市', '重庆市', '渝中区'], '重庆市重庆市渝中区'],
  [['辽宁省', '其他', '其他'], '辽宁省其他其他'],
  [['浙江省', '其他市', '其他'], '浙江省其他市其他'],
  [['海南省', '五指山市', '五指山'], '海南省五指山市五指山'],
  [['湖北省', '仙桃市', '仙桃'], '湖北省仙桃市仙桃'],
])('%j is stored as %s', (names, area) => expect(choose(...names)).toBe(area))

test('the table covers the country, with no list that is empty or names a place twice', () => {
  expect(provinces).toHaveLength(34)
  const check = (places: Region[]) => {
    // A line of the table with nothing behind its name is read with an empty list, which this
    // catches; places from a comma list have no `places` and end the descent.
    expect(places.length).toBeGreaterThan(0)
    expect(new Set(places.map(({ name }) => name)).size).toBe(places.length)
    for (const { places: below } of places) if (below) check(below)
  }
  check(provinces)
})

// The divisions have a middle level even where the regions have none: 北京市 leads to 朝阳区 through
// 市辖区.
test.each([
  ['北京市', '市辖区', '朝阳区', '119900', '110105'],
  ['重庆市', '市辖区', '石柱土家族自治县', '509900', '500240'],
  ['河北省', '石家庄市', '长安区', '130100', '130102'],
  ['湖北省', '省直辖县级', '仙桃市', '429000', '429004'],
  ['广东省', '东莞市', '市辖区', '441900', '441999'],
])('by its codes the country has %s, %s, %s', async (province, city, district, cityCode, code) => {
  const places = (await loadDivisions()).find(({ name }) => name === province)?.places
  const found = places?.find(({ name }) => name === city)
  // A name that is not found gives undefined here, so the comparison fails and shows which code is
  // absent.
  expect([found?.code, found?.places?.find(({ name }) => name === district)?.code]).toEqual([cityCode, code])
})
