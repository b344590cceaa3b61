import { askServer, endpointTable, http2, type Received, rowsOf } from '@/core/server'
import { type FamilyInfo, store } from '@/core/store'

/**
 * What the server sends of an account, in the form in which the phone keeps it. What is `null` there becomes undefined: were
 * it left out, an older value would stay.
 */
export const asKept = (family: Received<FamilyInfo>): FamilyInfo => ({
  ...Object.fromEntries(Object.entries(family).map(([name, value]) => [name, value ?? undefined])),
  syoufks: rowsOf(family.syoufks),
})

/** Earlier versions have kept the `null` of the server. */
export function tidyKeptFamily() {
  if (Object.values(store.familyinfo).some((value) => value === null))
    store.familyinfo = asKept(store.familyinfo)
}

const ways = {
  byId: async () => (await askServer<FamilyInfo | null>(endpointTable.get_infoById)).result,

  async byPhone() {
    const { familyphone: phone, pwd } = store
    const { result } = await http2<{ status: string; familyinfo: FamilyInfo } | null>(
      endpointTable.phonenumlogin,
      JSON.stringify({ phone }),
      { method: 'POST' },
      phone,
      pwd,
    )
    return result?.status === '1' ? result.familyinfo : null
  },
}

/** Keeps what the server has changed in the account `id`, unless somebody else is signed in by now. */
export function amendFamily(id: string | undefined, changed: FamilyInfo) {
  if (!id || id !== store.familyinfo.id) return
  store.familyinfo = { ...store.familyinfo, ...changed }
  store.familyname = store.familyinfo.name ?? ''
}

/** Fetches the signed-in account anew and keeps it. Fails also when the answer holds none. */
export async function refreshFamily(way: keyof typeof ways = 'byId') {
  const { id } = store.familyinfo
  const family = await ways[way]()
  if (!family || family.id !== id) throw { errMsg: 'no account in the reply' }
  amendFamily(id, { ...asKept(family), password: store.familyinfo.password })
}
