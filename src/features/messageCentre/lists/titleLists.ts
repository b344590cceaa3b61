import { openPage } from '@/core/pages'
import { askResult, endpointTable, http, type Page, type Rows, rowsOf, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { askPage, type ListPage, onlyPage } from '@/core/use'
import { type BannerItem, bannerPlaces, tapBanner } from '@/ui/banners'
import { askGuides, type OlderMessage, timeOf } from '../services'

interface TitleRow {
  title?: string
  /** Below the title, in two lines at most. */
  text?: string
  time?: string
  isUnread?: boolean
  open(): unknown
}

/** Everything in which one list of titles differs from another. */
interface TitleList {
  bar: string
  find(pageNo: number): Promise<ListPage<TitleRow>>
  /** Said of a failure for which the server has no words. */
  otherwise?: string
  isRefreshable: boolean
  /** It is loaded anew with this event. */
  follows?: 'message-list:refresh'
}

const pageSize = 10

const announcements: TitleList = {
  bar: '通知公告',
  otherwise: '连接超时,稍后重试',
  isRefreshable: true,
  async find(pageNo) {
    type Found = Partial<Page<BannerItem & { starttime?: string }>> & { pageSize?: number }
    const result = await askResult<Found | null>(endpointTable.getValidityNotice, { pageNo, pageSize })
    const rows = rowsOf(result?.data).map((row) => ({
      title: row.title,
      time: row.starttime,
      open: () => tapBanner(row, bannerPlaces.announcement),
    }))
    // This service tells the number of its pages under that name.
    return { rows, pageCount: result?.pageSize ?? 0 }
  },
}

const notifications: TitleList = {
  bar: '通知消息',
  otherwise: '连接超时,稍后重试',
  isRefreshable: false,
  async find() {
    type Found = { date?: (BannerItem & { content?: string })[] }
    const result = await askResult<Found | null>(endpointTable.getMyBanner, { type: '3' })
    const rows = rowsOf(result?.date).map((row) => ({
      title: row.title,
      text: row.content,
      open: () => tapBanner(row, bannerPlaces.push),
    }))
    return onlyPage(rows)
  },
}

const messages: TitleList = {
  bar: '系统消息',
  isRefreshable: true,
  async find(pageNo) {
    const { id: userId, idcard } = store.familyinfo
    if (!idcard) return onlyPage([])
    type Listed = { id: string; title: string; cretime?: string }
    const wish = { userId, pageNo, pageSize }
    const { rows, pageCount } = await askPage<Listed>(endpointTable.newpageList, wish)
    const open = (messageId: string) => () => openPage('pages/notice/messageDetail', { messageId })
    return {
      rows: rows.map(({ id, title, cretime }) => ({ title, time: cretime, open: open(id) })),
      pageCount,
    }
  },
}

const olderMessages: TitleList = {
  ...messages,
  follows: 'message-list:refresh',
  async find(pageNo) {
    const json = {
      idCard: store.familyinfo.idcard ?? '',
      type: '%',
      params: { pageNo, pageSize },
    }
    const reply = await http<Partial<Rows<OlderMessage>> | null>(endpointTable.message_list, { json })
    const rows = rowsOf(unrefused(reply).result?.rows).map((row) => ({
      title: row.title,
      text: row.content,
      time: timeOf(row),
      isUnread: row.status === 'N',
      open: () => openPage('pages/user/message/message-detail', { id: row.id }),
    }))
    // It does not tell how many there are: the list ends with an empty page.
    return { rows, pageCount: rows.length ? pageNo + 1 : pageNo }
  },
}

interface Guide {
  id: string
  title: string
  /** "1" pins it to the top. */
  roof?: string
}

const guides: TitleList = {
  bar: '操作指南',
  isRefreshable: true,
  async find() {
    // Who is not real-named yet is shown how to become so.
    const type = store.familyinfo.idcard === '' ? 1 : 2
    const all = rowsOf(await askGuides<Guide[]>(endpointTable.operation_list, { type }))
    const inOrder = [...all.filter(({ roof }) => roof === '1'), ...all.filter(({ roof }) => roof !== '1')]
    const open = (id: string) => () => openPage('pages/operationGuide/operationGuide-detail', { id })
    return onlyPage(inOrder.map(({ id, title }) => ({ title, open: open(id) })))
  },
}

export const titleLists = { announcements, notifications, messages, olderMessages, guides }
export type ListName = keyof typeof titleLists
