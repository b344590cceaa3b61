import { dateFormat } from '@/core/format'
import { endpointTable, httpJk } from '@/core/server'
import { store } from '@/core/store'

/** For members of the community alone. Nobody waits for it, and nobody hears that it failed. */
const quietly =
  <Args extends unknown[], Result>(tell: (...args: Args) => Promise<Result>) =>
  async (...args: Args) => {
    if (!store.userinfo.communityUserId) return undefined
    return tell(...args).catch((failure) => {
      console.warn('The service has not learnt how the community is used', failure)
      return undefined
    })
  }

async function ask<Result>(endpoint: string, data: object) {
  const { communityUserId } = store.userinfo
  const { result } = await httpJk<Result>(endpoint, data)
  if (communityUserId !== store.userinfo.communityUserId) throw new Error('Somebody else is signed in by now')
  return result
}

const today = () => ({
  communityUserId: store.userinfo.communityUserId,
  visitTm: dateFormat('YYYY-mm-dd', new Date()),
})

/** For the beginning of a run. */
export function cleanLocal() {
  store.communityDuration = {}
  store.isNewRegister = false
  store.isInCommunity = false
}

/** How often pages of the community were opened today. */
export const getOpenTimes = quietly(() =>
  ask<{ frequent?: number } | null>(endpointTable.cma_userUserTime, today()),
)

export const setUserViewPath = quietly(async (url: string) => {
  const frequent = Number((await getOpenTimes())?.frequent ?? 0) + 1
  await ask(endpointTable.cma_userViewRecord, { ...today(), url, frequent })
})

export const setContentTag = quietly(async (id: string, type: string) => {
  const tags = await ask<{ id: string }[]>(endpointTable.cma_contentTag, { id, type })
  if (!tags) return
  const tmTagIds = tags.map((tag) => tag.id)
  await ask(endpointTable.cma_saveContentTag, { ...today(), tmTagIds })
})

/** Opens today's record of the visit. */
export const setLoginRecord = quietly(async (extra: object = {}) => {
  const old = store.isNewRegister ? '2' : '1'
  await ask(endpointTable.cma_loginRecord, { ...today(), old, duration: 0, ...extra })
  store.isNewRegister = false
})

interface Visit {
  id: string
  old: unknown
  duration?: number
}

/** Finds today's record of the visit, or opens one. */
export const getUserLoginRecord = quietly(async (extra: object = {}) => {
  const day = today()
  const found = await ask<Visit | null>(endpointTable.cma_loginRecordInfo, { ...day, ...extra })
  if (!found) return void (await setLoginRecord())
  const { id, old, duration } = found
  store.communityDuration = {
    id,
    old,
    visitTm: day.visitTm,
    duration: Number(duration ?? 0),
    timeStamp: Date.now(),
  }
})

/** Adds to the time that was spent in the community on the day of the visit. */
export const updateUserDuration = quietly(async (amount: number | string = 1) => {
  // The first look opens the record, the second finds it.
  for (let looks = 0; looks < 2 && !store.communityDuration?.id; looks++) await getUserLoginRecord()
  if (!store.communityDuration?.id) return
  const { id, old, visitTm, duration = 0 } = store.communityDuration
  const visit = { id, old, visitTm, duration: duration + Number(amount) }
  await ask(endpointTable.cma_loginRecordUpdate, { ...today(), ...visit })
  store.communityDuration = { ...visit, timeStamp: Date.now() }
})
