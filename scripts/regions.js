// Writes the tables behind the pickers of addresses and of districts: `node scripts/regions.js`.
import { writeFileSync } from 'node:fs'
import { areaList } from '@vant/area-data'

const { province_list: provinces, city_list: cities, county_list: counties } = areaList

const shortNames = {
  内蒙古自治区: '内蒙古',
  广西壮族自治区: '广西',
  西藏自治区: '西藏',
  宁夏回族自治区: '宁夏',
  新疆维吾尔自治区: '新疆',
  香港特别行政区: '香港',
  澳门特别行政区: '澳门',
}
const twoLevels = ['北京市', '天津市', '上海市', '香港', '澳门']
const withoutOther = ['北京市', '天津市', '河北省', '山西省', '内蒙古']
const otherCity = { 浙江省: '其他市', 安徽省: '其他市', 广西: '其他市' }

// Identity cards and stored addresses still carry names of earlier divisions.
const fixed = {
  北京市:
    '东城区,西城区,崇文区,宣武区,朝阳区,丰台区,石景山区,海淀区,门头沟区,房山区,通州区,顺义区,昌平区,大兴区,平谷区,怀柔区,密云县,延庆县',
  澳门: '花地玛堂区,圣安多尼堂区,大堂区,望德堂区,风顺堂区,嘉模堂区,圣方济各堂区,路凼',
}
const first = { 石家庄市: '长安区,桥东区,桥西区,新华区,郊区,井陉矿区,井陉县,正定县' }
const last = { 天津市: '蓟县' }
const earlierCities = {
  内蒙古: [' 伊克昭盟 东胜市,达拉特旗,准格尔旗,鄂托克前旗,鄂托克旗,杭锦旗,乌审旗,伊金霍洛旗'],
}

const startingWith = (list, code) => Object.entries(list).filter(([key]) => key.startsWith(code))

/** The data lists economic zones beside the districts that they lie in, some of them twice. */
const isDistrict = ([code, name]) =>
  !/市辖区|其它区/.test(name) && !(code < '710000' && code.slice(4) >= '70' && /(区|园|办事处)$/.test(name))

/** A name of one character stands apart from its 县 or 区. */
const spaced = (name) => name.replace(/^(.)([县区])$/, '$1  $2')

function districts(name, code, province) {
  const current = startingWith(counties, code).filter(isDistrict)
  const names = fixed[name]?.split(',') ?? [
    ...(first[name]?.split(',') ?? []),
    ...current.map(([, district]) => district),
    ...(last[name]?.split(',') ?? []),
  ]
  if (!withoutOther.includes(province)) names.push('其他')
  return `${name} ${[...new Set(names)].map(spaced).join(',')}`
}

/** Places directly under a province stand beside its cities, each with itself as its one district. */
const ownDistrict = ([, name]) => ` ${name} ${name.replace(/(?<!自治)[市县]$/, '')}`

function linesOf([provinceCode, fullName]) {
  const province = shortNames[fullName] ?? fullName
  const code = provinceCode.slice(0, 2)
  if (twoLevels.includes(province)) return [districts(province, code, province)]
  if (province === '重庆市') return [province, ` ${districts(province, code, province)}`]
  const lines = startingWith(cities, code).flatMap(([cityCode, city]) =>
    city.includes('直辖县')
      ? startingWith(counties, cityCode.slice(0, 4)).map(ownDistrict)
      : ` ${districts(city, cityCode.slice(0, 4), province)}`,
  )
  if (!withoutOther.includes(province)) lines.push(` ${otherCity[province] ?? '其他'} 其他`)
  return [province, ...lines, ...(earlierCities[province] ?? [])]
}

// Numbers order the provinces; only Macau and Hong Kong stand the other way round.
const { 810000: hongKong, ...others } = provinces
const table = [...Object.entries(others), ['810000', hongKong]].flatMap(linesOf)

const municipalities = ['北京市', '天津市', '上海市', '重庆市']
const withoutDistricts = ['东莞市', '中山市', '儋州市', '嘉峪关市']
const taiwan = ['台北市', '高雄市', '台南市', '台中市', '新北市']

/** The data has zones under codes of its own, which no service knows. */
const isNational = ([code]) => !/[79].$/.test(code)
const coded = (entries) => entries.map((entry) => entry.join('')).join(',')

/** The same country by its codes; a municipality's districts stand one level further down. */
function divisionsOf([provinceCode, province]) {
  const code = provinceCode.slice(0, 2)
  const districtsOf = (prefix) => coded(startingWith(counties, prefix).filter(isNational))
  const cityLine = ([cityCode, city]) => {
    const prefix = cityCode.slice(0, 4)
    if (withoutDistricts.includes(city)) return ` ${cityCode}${city} ${prefix}99市辖区`
    return ` ${cityCode}${city.replace(/直辖县.*/, '直辖县级')} ${districtsOf(prefix)}`
  }
  const ownCities = startingWith(cities, code)
  const atOnce = (name, places) => [provinceCode + province, ` ${code}9900${name} ${places}`]
  if (municipalities.includes(province)) return atOnce('市辖区', districtsOf(code))
  if (province.endsWith('特别行政区')) return atOnce('辖区', districtsOf(code))
  if (province === '台湾省')
    return atOnce('省辖区', coded(ownCities.filter(([, city]) => taiwan.includes(city))))
  return [provinceCode + province, ...ownCities.map(cityLine)]
}

const write = (name, lines) =>
  writeFileSync(new URL(`../src/ui/region/${name}.txt`, import.meta.url), `${lines.join('\n')}\n`)
write('regions', table)
write('divisions', Object.entries(provinces).flatMap(divisionsOf))
