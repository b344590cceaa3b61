const constellations = '白羊 金牛 双子 巨蟹 狮子 处女 天秤 天蝎 射手 摩羯 水瓶 双鱼'.split(' ')
const ram = 0x2648
const asText = '\uFE0E'

/** The sign of a constellation, by which it stands in calendars. Other names have none. */
export function signOf(name: string) {
  const at = constellations.indexOf(name.replace('魔', '摩').replace('座', ''))
  return at < 0 ? '' : String.fromCodePoint(ram + at) + asText
}
