const pictures = new Map(
  [
    '鼠🐭 牛🐮 虎🐯 兔🐰 龙🐲 蛇🐍 马🐴 羊🐑 猴🐵 鸡🐔 狗🐶 猪🐷',
    '白羊座♈ 金牛座♉ 双子座♊ 巨蟹座♋ 狮子座♌ 处女座♍ 天秤座♎ 天蝎座♏ 射手座♐ 摩羯座♑ 魔羯座♑ 水瓶座♒ 双鱼座♓',
  ]
    .join(' ')
    .split(' ')
    .map((sign) => [sign.replace(/\P{Script=Han}/gu, ''), sign.replace(/\p{Script=Han}/gu, '')] as const),
)

/** Of an animal of the zodiac or a constellation; other names have none. */
export const signPicture = (name: string) => pictures.get(name) ?? ''
