import { api, type FamilyVerifyRow, type Received, rowsOf } from '@/core/server'
import { store } from '@/core/store'

export type SentApplication = Received<FamilyVerifyRow>

interface Wish {
  /** The type of the units; without it, those to all of them. */
  syoutype?: string
  phone?: string
  params?: { pageNo: number; pageSize: number }
}

/** The family's applications to be accepted by units. */
export async function sentApplications(wish: Wish = {}): Promise<SentApplication[]> {
  const creuser = store.familyinfo.id ?? ''
  return rowsOf((await api.familyphone.get_family_verify_list({ creuser, ...wish })).result?.data)
}
