import { agreementText, api } from '@/core/server'
import type { Article } from './article'

/** A text of the server: a notice by its name, an agreement by its number. */
export async function findNotice(
  type: string | number,
  isInForce = true,
  page?: { pageNo: number },
): Promise<Article | undefined> {
  if (typeof type === 'number') return { text: await agreementText(type) }
  const { result } = await api.common.get_note_list({ type, ...page })
  const notice = result?.data?.find(({ status }) => status === 'Y' || !isInForce)
  return notice && { title: notice.title, date: notice.cretime, text: notice.content }
}
