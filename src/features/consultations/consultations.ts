import { utf16toEntities } from '@/core/format'
import { askResult, endpointTable, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { askPage } from '@/core/use'

/** Some arrive as numbers, some as texts. */
type Flag = number | string | null

/** A family's question to a unit, which answers below it. */
export interface Consultation {
  id: string
  /** In both, emoji are written as references. */
  title: string
  content: string
  /** The unit that is asked. */
  syoufk: string
  createTm: string
  open?: Flag
  replyStatus?: Flag
  read?: Flag
  status?: Flag
  /** The asker, as the community knows them. */
  tmCommunityUser?: { nickName?: string; photo?: string; expertStatus?: string } | null
}

const is = (flag: Flag | undefined, value: number) => String(flag) === String(value)

/** Everybody can read it. */
export const isPublic = ({ open }: Consultation) => is(open, 1)
export const isAnswered = ({ replyStatus }: Consultation) => is(replyStatus, 1)
/** It has an answer that its family has not seen yet. */
export const isUnread = ({ read }: Consultation) => is(read, 0)
/** The family may add to it. */
export const isGoingOn = ({ status }: Consultation) => is(status, 0)
export const hasEnded = ({ status }: Consultation) => is(status, 1)

/** Of a question, and of what is added to it. */
export const longestContent = 500
export const contentProblem = `咨询内容不能超过${longestContent}字`

export const pageSize = 10
const newestFirst = { desc: 'true', rank: 'CREATE_TM' }
const find = (wish: object) => askPage<Consultation>(endpointTable.email_letter_list, wish)

export const publicPage = (pageNo: number) => find({ open: '1', pageNo, pageSize, ...newestFirst })

/** Empty for visitors: without a name the server would take the question for one about all families. */
const asker = () => ({ userId: store.familyinfo.id ?? '' })

export const ownPage = (pageNo: number, title = '') =>
  find({ ...asker(), pageNo, pageSize, title: utf16toEntities(title), ...newestFirst })

export const findUnread = async () => (await find({ ...asker(), read: '0' })).rows

export const consultationById = async (id: string) => (await find({ id })).rows[0]

export const markAsRead = (id: string) => askResult(endpointTable.email_states, { id, read: '2' })

/** The ids of the units whose mailbox is open to the family. */
export const openMailboxes = async () => rowsOf(await askResult<string[]>(endpointTable.email_syoufkId))
