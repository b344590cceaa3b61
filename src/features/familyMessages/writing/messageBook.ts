import { askAccepted, askRows, endpointTable } from '@/core/server'
import { store } from '@/core/store'

/** Opens the family's message book, unless it has one. */
export async function openMessageBook() {
  const userId = store.familyinfo.id
  const books = await askRows(endpointTable.if_has_familyemail, { userId, status: 1 })
  if (!books.length) await askAccepted(endpointTable.familyemail_open, { userId, type: 1, bookStatus: 1 })
}
