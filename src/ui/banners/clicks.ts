import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import type { RecordType } from './places'

/** Nobody waits for these, and a click that is not counted is no loss to anybody who taps. */
const tell = (url: string, data: object, header?: Record<string, string>) =>
  void askServer(url, data, { header }).catch(() => {})

export const recordClick = (bannerId: string, recordType: RecordType) =>
  tell(endpointTable.save_Or_Update, { userId: store.familyinfo.id, bannerId, recordType })

/** Who looks at banners: after a call, or over home. */
type Visit = '1' | '2'

/** Starts a visit, whose clicks are counted together; without an answer its id is empty. */
export async function startVisit(type: Visit): Promise<string> {
  const reply = await askServer<{ id?: string }>(endpointTable.enterPage, { type }).catch(() => null)
  return reply?.result?.id ?? ''
}

export const countClick = (bannerId: string, id: string, type: Visit) =>
  tell(endpointTable.aiAfterBannerClick, { bannerId, id, type }, { LOGIN_SOURCE: 'APP' })
