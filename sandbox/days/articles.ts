/*
 * Keeps a few articles, each meant for a span of days, and serves them by date for the almanac and
 * by id for reading. The spans are turned into fixed dates when the list is made, so they do not
 * move along with later days.
 */
import { dayText } from '../server/clock'
import { needs, ok, operations, refuse } from '../server/operations'
import { state } from '../server/state'

interface DayArticle {
  id: string
  title: string
  startTime: string
  endTime: string
  content: string
}

const lasting = (from: number, until: number, title: string, content: string) => ({
  title,
  startTime: dayText(from),
  endTime: dayText(until),
  content,
})

/** What the assistant recommends for some days. */
const articles = state<DayArticle[]>('dayArticles', () =>
  [
    lasting(
      -3,
      4,
      '会见前，把想说的话写下来',
      `见面的时间总是过得很快。
前一天晚上，把想说的三件事写在纸上：一件家里的好事，一件要商量的事，一句一直没说出口的话。
带上身份证，提前半小时到。天冷的时候，多穿一件。`,
    ),
    lasting(
      0,
      9,
      '数着日子过，也要过好今天',
      `墙上的日历撕了一页又一页。等待是真的，今天也是真的。
给自己做一顿热饭，给老朋友打一个电话，傍晚出门走一走。
他回来的时候，会看到一个好好的家。`,
    ),
    lasting(
      -12,
      -2,
      '农历生日怎么记',
      `家里的老人多半过农历生日，每年的公历日期都不一样。
在倒数日里添加生日时选择“农历”，到了那一天，手机会提醒您。`,
    ),
  ].map((article, at) => ({ id: `day-article-${at + 1}`, ...article })),
)

/**
 * Both ends belong to the span, since dates written year first compare as text. isShow looks at
 * today, not at the date asked for: it is true once the article has ended.
 */
export const articlesOn = (date: string) =>
  articles
    .filter(({ startTime, endTime }) => startTime <= date && date <= endTime)
    .map(({ id, title, endTime }) => ({ id, title, isShow: endTime < dayText() }))

export default operations({
  tamselArticle: needs('id', ({ data }) => {
    const found = articles.find(({ id }) => id === data.id)
    if (!found) return refuse('该文章不存在')
    const shown = (date: string) => date.replace(/-/g, '.')
    return ok({ ...found, startTime: shown(found.startTime), endTime: shown(found.endTime) })
  }),
})
