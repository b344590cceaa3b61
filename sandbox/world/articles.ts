import { dayText, timeText } from '../server/clock'
import { needs, okByCode, operations, refuse } from '../server/operations'
import { registry } from '../server/registry'
import { state } from '../server/state'
import { picture } from './files'
import { paragraphs } from './markup'
import { type Photo, photoOf } from './photos'

interface Article {
  title: string
  /** One paragraph a line; or markup that needs the stand-in's address, for a picture. */
  text: string | ((server: string) => string)
  /** Who publishes it. */
  unit: string
  daysAgo: number
  /** "08:05" */
  at?: string
  /** Where it is listed. */
  column?: string
  cover?: Photo
  /** What the file is called that people can keep. */
  attachment?: string
  isByExpert?: boolean
  /** How often it had been read on the first day. */
  views?: number
}

const articles = registry<Article>('article')

export const addArticles = articles.addAll

export const article = articles.get

const views = state<Record<string, number>>('articleViews', () => ({}))

/** What is dated today is never ahead of the clock. */
function publishedAt({ daysAgo, at }: Article) {
  const time = dayText(-daysAgo) + (at ? ` ${at}:00` : '')
  return [time, timeText()].sort()[0]!
}

/** The articles of a column, the newest first. */
export const articlesIn = (column: string) =>
  articles
    .entries()
    .filter(([, one]) => one.column === column)
    .map(([id, one]) => ({
      id,
      title: one.title,
      thetime: publishedAt(one),
      cover: one.cover ? photoOf(one.cover).address : '',
    }))
    .sort((a, b) => b.thetime.localeCompare(a.thetime))

export default operations({
  information_detail: needs('id=', ({ data, server }) => {
    const found = articles.get(data.id)
    if (!found) return refuse('该文章不存在')
    const { title, text, unit, attachment, isByExpert, views: before = 0 } = found
    views[data.id] = (views[data.id] ?? before) + 1
    return okByCode({
      id: data.id,
      title,
      author: null,
      avatar: '',
      expertStatus: isByExpert ? '1' : '0',
      unit_name: unit,
      thetime: publishedAt(found),
      content: typeof text === 'string' ? paragraphs(text) : text(server),
      // Without a file there is only what every address begins with.
      enclosure: attachment ? picture(server, attachment) : server,
      cover: `/${data.id}.png`,
      view_num: views[data.id],
    })
  }),
})
