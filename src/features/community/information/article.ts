import { askServer, endpointTable } from '@/core/server'
import { settings } from '@/settings'
import type { Article, ArticleLoader } from '@/ui'

interface InformationRecord {
  id: string
  title?: string
  author?: string | null
  avatar?: string
  /** "1": of an expert. */
  expertStatus?: string
  unit_name?: string
  thetime?: string
  content?: string | null
  enclosure?: string | null
  cover?: string
  view_num?: number
}

export interface Information extends Article {
  id: string
  publisher: Pick<InformationRecord, 'unit_name' | 'avatar' | 'expertStatus'>
  /** The address of a file that people can keep. */
  attachment?: string
  cover: string
  views: number
}

/** Without an attachment the server sends the beginning of an address. */
const shortestAddress = 50

export const findInformation: ArticleLoader<Information> = async ({ id = '' }) => {
  const { result } = await askServer<InformationRecord | null>(
    endpointTable.information_detail,
    { id },
    { by: 'http1', method: 'GET' },
  )
  if (!result) return undefined
  const { title, author, unit_name, avatar, expertStatus, thetime, content, enclosure } = result
  return {
    id,
    title,
    author: author ?? unit_name,
    publisher: { unit_name, avatar, expertStatus },
    date: thetime,
    text: content ?? '',
    attachment: enclosure && enclosure.length >= shortestAddress ? enclosure : undefined,
    cover: result.cover ?? '',
    views: result.view_num ?? 0,
  }
}

/** The page of the web that shows it to people without the app. */
export const shareCardOf = ({ id, title, cover }: Information) => ({
  href: `${endpointTable.hostip}tamsel/information-detail?id=${encodeURIComponent(id)}`,
  title,
  imageUrl: cover ? `${endpointTable.imgip}resources${cover}` : settings.shareLogo,
})

/** The beginning of the text, without its markup. */
export const summaryOf = ({ text }: Information) => text.replace(/<[^>]*>|&nbsp;/g, '').slice(0, 50)
