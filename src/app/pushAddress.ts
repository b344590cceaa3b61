import { watch } from 'vue'
import { askServer, endpointTable, http5, isRefusal, isRefusedByCode } from '@/core/server'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { getPushRegistrationId } from '@/platform/push'

const afterSignIn = 5000
/** Twice as long after each further failure, but never so long that many calls would be missed. */
const afterFailure = 30_000
const longestPause = 600_000
/** Enough for another phone to register, also on a slow network. */
const otherPhonesTime = 30_000

/** The server pushes to one phone for each account: to this one while the account is signed in here, and no longer. */
export function keepPushAddress(allowed: Promise<void>) {
  for (const id of Object.keys(store.pushAddresses)) if (!isSignedIn(id)) tellServer(id)
  void allowed.then(() => tellServer(store.familyinfo.id))
  watch([() => store.familyinfo.id, () => store.familyinfo.phone], ([id], [before]) => {
    if (before !== id) tellServer(before)
    tellServer(id)
  })
}

/** Before signing out an account that another phone has just taken over: its registration and our withdrawal must not cross. */
export function letOtherPhoneRegister() {
  const { id } = store.familyinfo
  if (id) inTurn(id, () => pause(otherPhonesTime))
}

const isSignedIn = (id: string) => id === store.familyinfo.id

const turns = new Map<string, Promise<void>>()

/** One step at a time for an account, so that a withdrawal cannot overtake the sign-in after it. */
function inTurn(id: string, step: () => Promise<void>) {
  turns.set(id, (turns.get(id) ?? Promise.resolve()).then(step))
}

/** For each account, what ends the pause before its next try. */
const wakers = new Map<string, () => void>()

/** Until the server has answered; what it refuses is tried again at the next start. */
function tellServer(id?: string) {
  if (!id) return
  wakers.get(id)?.()
  inTurn(id, async () => {
    for (let length = afterFailure; ; length = Math.min(2 * length, longestPause)) {
      try {
        return await (isSignedIn(id) ? register(id) : withdraw(id))
      } catch (failure) {
        // A `code` alone may only mean that the service is down.
        if (isRefusal(failure) && !isRefusedByCode(failure)) return
        await Promise.race([pause(length), new Promise<void>((wake) => wakers.set(id, wake))])
      }
    }
  })
}

async function register(id: string) {
  const regid = await getPushRegistrationId().catch(() => '')
  if (!regid) return
  await pause(afterSignIn)
  if (!isSignedIn(id)) return
  // Noted first: the request may arrive although its reply does not.
  store.pushAddresses[id] = regid
  await askServer(endpointTable.upload_push_registrationId, { id, regid })
}

async function withdraw(id: string) {
  const own = store.pushAddresses[id]
  if (!own) return
  const post = { method: 'POST' }
  const { result } = await http5<{ regid?: string } | null>(endpointTable.get_infoById, {}, post, id)
  if (isSignedIn(id)) return
  // Another phone may have the account by now, also where the server names none.
  if (result?.regid === own)
    await http5(endpointTable.upload_push_registrationId, { id, regid: '' }, post, id)
  delete store.pushAddresses[id]
}
