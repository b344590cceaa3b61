import { fieldChoice } from '@/core/pages'
import { askResult, endpointTable, type Rows, rowsOf } from '@/core/server'
import { type MessageRecipient, type MessageSender, store } from '@/core/store'

/** Chosen last, at whichever unit. */
export const recipientChoice = fieldChoice('familyemail_perinfo_news', {})
export const senderChoice = fieldChoice('sendman_news', {})

/** To whom the family may write at a unit. */
export async function listRecipients(syoufk: string): Promise<MessageRecipient[]> {
  const { id: creuser, phone } = store.familyinfo
  const query = { syoufk, phone, creuser }
  const found = await askResult<Rows<MessageRecipient> | null>(endpointTable.familyemial_relation, query)
  return rowsOf(found?.rows)
    .filter(({ perinfo }) => perinfo)
    .map(({ perinfo, familyinfo }) => ({ syoufk, perinfo, familyinfo: rowsOf(familyinfo) }))
}

/** Fails with the unit's reason where somebody gets no messages at the moment. */
export const checkRecipient = async (syoufk?: string, jqId?: string) =>
  void (await askResult(endpointTable.tmFamilyMessagePrison, { syoufk, jqId }))

/** The one with this number; for a new message else whom people have chosen last, else the first. */
export function proposedRecipient<Listed extends MessageRecipient>(
  list: Listed[],
  code?: string,
  isReply = false,
) {
  const meant = list.find(({ perinfo }) => perinfo.code === code)
  if (meant || isReply) return meant
  const { perinfo: last } = store.familyemail_perinfo_news
  return list.find(({ perinfo }) => perinfo.tamselid === last?.tamselid) ?? list[0]
}

export const proposedSender = (list: MessageSender[], wanted?: string) =>
  list.find(({ id }) => id === wanted) ?? list.find(({ id }) => id === store.sendman_news.id) ?? list[0]
