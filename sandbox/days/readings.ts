/*
 * Answers the requests for daily sentences, legal tips and horoscopes, and adds the agreement
 * texts that go with days, signing in and coins. Sentences and tips have no stored dates: each
 * request builds the list anew and counts back from the current day, so the first entry is always
 * today's. Horoscopes are put together from the functions in horoscopes.ts.
 */
import type { endpoints } from '../../src/features/days/readings/endpoints'
import { dayText } from '../server/clock'
import { needs, okByCode, operations, page, refuse } from '../server/operations'
import { addAgreements } from '../world/agreements'
import { served } from '../world/files'
import { weekday } from './dates'
import { dayPicture } from './dayPictures'
import { dayOf, longOf, signs } from './horoscopes'
import { lawTips } from './lawTips'

addAgreements({
  36: `添加重要的日子，倒数日会每天告诉您还有多少天。
您可以更换封面，或把它置顶在首页。`,
  37: `每天签到可以获得金币，连续签到奖励更多。漏签后重新开始计算。`,
  38: `金币可以兑换优惠券和小礼品，兑换后不能退回。`,
})

/**
 * The position decides the date, the id and the picture, so a sentence put in front moves all the
 * others a day back and gives them new ids.
 */
const sentences = [
  '日子一天一天地过，团聚就一天一天地近。',
  '想念不用藏着，写下来，它就有了去处。',
  '今天也按时吃饭、好好睡觉，这就是给家人最好的消息。',
  '走得慢没有关系，方向对了就会到。',
  '有人等着回家的人，心里总有一盏灯。',
  '难过的时候允许自己难过，明天再重新开始。',
  '孩子记得的，是你陪他度过的每一个平常晚上。',
  '一封家书，三言两语，也能暖一个冬天。',
  '照顾好自己，不是自私，是为了能走更远的路。',
  '错过的春天会再来，种下的树也会长大。',
  '不必一个人扛着，开口求助也是一种勇气。',
  '愿你我都有耐心，等花开，也等人归。',
]

/** The newest first. */
const wordDays = (server: string) =>
  sentences.map((content, at) => {
    // The first has today's date, the twelfth that of eleven days ago.
    const pushDayFormat = dayText(-at)
    // Kinds take turns, so the fifth sentence has kind 1 again, and twelve sentences share four
    // pictures.
    const kind = (['1', '2', '3', '4'] as const)[at % 4]!
    return {
      id: `sentence-${at + 1}`,
      content,
      pushDayFormat,
      pushDayWeek: weekday(pushDayFormat).replace('周', '星期'),
      backImg: served(server, `sentence-${kind}`, () => dayPicture(kind, 'cover')),
    }
  })

/**
 * The list and the detail both use this, so a tip has the same id and date in either.
 */
const tips = () => lawTips.map((tip, at) => ({ ...tip, id: `law-${at + 1}`, pushDayFormat: dayText(-at) }))

export default operations<typeof endpoints>({
  lawTipsList: needs('pageNo pageSize', ({ data }) => okByCode(page(tips(), data))),
  lawDetail: needs('id', ({ data }) => {
    const tip = tips().find(({ id }) => id === data.id)
    return tip ? okByCode(tip) : refuse('没有找到这条法律小知识')
  }),
  getWordDayList: needs('pageNo pageSize', ({ data, server }) => okByCode(page(wordDays(server), data))),

  getHoroscopeSet: () => okByCode(signs),
  getHoroscope: needs('astroid date', ({ data }) => {
    const sign = Number(data.astroid)
    // Also turns down 0 and text that is no number, as neither finds an entry; ids run from 1 to
    // 12.
    if (!signs[sign - 1]) return refuse('没有这个星座')
    return okByCode({
      astroid: sign,
      today: dayOf(sign, data.date, 0),
      tomorrow: dayOf(sign, data.date, 1),
      week: longOf(sign, '这周'),
      month: longOf(sign, '这个月'),
      year: longOf(sign, '今年'),
    })
  }),
})
