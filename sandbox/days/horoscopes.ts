/**
 * Makes up horoscopes by arithmetic, without chance or stored state: the same sign and date give
 * the same reply. dayOf turns them into one running number that picks each value of a day, while
 * longOf picks the longer texts by sign and the length of the period's name.
 */
const ranges = {
  白羊座: '3-21~4-19',
  金牛座: '4-20~5-20',
  双子座: '5-21~6-21',
  巨蟹座: '6-22~7-22',
  狮子座: '7-23~8-22',
  处女座: '8-23~9-22',
  天秤座: '9-23~10-23',
  天蝎座: '10-24~11-22',
  射手座: '11-23~12-21',
  摩羯座: '12-22~1-19',
  水瓶座: '1-20~2-18',
  双鱼座: '2-19~3-20',
}

/**
 * Ids follow the order of the ranges from 1, and readings.ts finds a sign at its id less one, so
 * reordering the ranges changes what an id means.
 */
export const signs = Object.entries(ranges).map(([astroname, date], at) => ({
  astroid: at + 1,
  astroname,
  date,
}))

const colours = ['天蓝色', '米白色', '浅绿色', '橙色', '淡紫色', '暖黄色', '珊瑚红']

const days = [
  '今天适合把手边的小事做完，做完一件，心里就轻一分。',
  '有话想说就说出来，家里人愿意听。',
  '别急着做大决定，睡一觉再想，往往看得更清楚。',
  '出门走一走，晒晒太阳，心情会跟着亮起来。',
  '会有人想起你，也许你可以先打个电话。',
]

const long = {
  summary: [
    '步子不大，但一直在往前走。把计划写下来，照着做就好。',
    '事情会比预想的多一些，分清先后，就不会乱。',
  ],
  love: ['多听少争，一句“辛苦了”比道理更管用。', '距离远一点没关系，按时的一封信就是安心。'],
  career: ['做熟悉的事最稳当，遇到不懂的，早点开口问。', '会遇到愿意教你的人，记下来，以后用得上。'],
  money: ['花钱前先列个单子，能省下不少。', '不要相信来路不明的“赚钱机会”，稳稳当当最好。'],
  health: ['早点睡，少熬夜，多喝热水。', '肩膀和腰需要休息，每坐一小时起来走走。'],
}

/**
 * Needs a whole number from 0 up; -1 would stay -1 and find nothing.
 */
const pick = <T>(from: readonly T[], at: number) => from[at % from.length]!

/** `date` is the phone's, as "2024-5-6"; `ahead` counts days from it. */
export function dayOf(sign: number, date: string, ahead: number) {
  const [year = 0, month = 1, day = 1] = String(date).split('-').map(Number)
  const at = new Date(Date.UTC(year, month - 1, day + ahead))
  // Days since 1970 plus three for each sign, so tomorrow is one step on. Sign 1 on 2024-5-6 gives
  // 3 + 19849 = 19852: the first colour, number 8, and 6, 7, 8 and 9 for money, career, love and
  // health.
  const turn = sign * 3 + at.getTime() / 86_400_000
  return {
    date: [at.getUTCFullYear(), at.getUTCMonth() + 1, at.getUTCDate()].join('-'),
    color: pick(colours, turn),
    number: String((turn % 9) + 1),
    money: String(6 + (turn % 4)),
    career: String(6 + ((turn + 1) % 4)),
    love: String(6 + ((turn + 2) % 4)),
    health: String(6 + ((turn + 3) % 4)),
    presummary: pick(days, turn),
  }
}

export const longOf = (sign: number, period: string) =>
  Object.fromEntries(
    Object.entries(long).map(([field, texts]) => [field, `${period}，${pick(texts, sign + period.length)}`]),
  )
