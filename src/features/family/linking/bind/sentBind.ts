import { sendOnce } from '@/core/sending'
import { api, endpointTable, type Failure, http, type Opened, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { refreshFamily } from '@/features/account'
import { linkedUnits } from '@/features/family/units'
import { settings } from '@/settings'
import { remarkIn, type UnitToLink } from '../outcome'

export const refusals = { linkedAlready: 202, stranger: 203 }

/**
 * `code` is the one from an SMS; a family that has just proved its real name needs none. For some services the server
 * also wants the `phone` to which it was sent.
 */
export type LinkWish = UnitToLink & { code?: string; phone?: string }

export interface Bound {
  unit: UnitToLink
  /** Only a reply brings it. */
  remark?: Opened
}

/** The last link, until its family has seen what comes of it. Sent again, it would be refused as a second one. */
let untold: (Bound & { family?: string }) | undefined

export const untoldLink = ({ syoufk }: UnitToLink) =>
  untold?.family === store.familyinfo.id && untold?.unit.syoufk === syoufk ? untold : undefined

export function linkIsTold() {
  untold = undefined
}

function bound(family: string | undefined, { syoufk, syoufkname, selecttype }: UnitToLink, remark?: Opened) {
  untold = { family, unit: { syoufk, syoufkname, selecttype }, remark }
  refreshFamily().catch((failure) => console.warn('The account does not know its new unit', failure))
  return untold
}

/** Detention centres are still served by the older service, which has other words for the same. */
async function linkByOlderService({ syoufk }: UnitToLink) {
  const json = { phone: store.familyinfo.phone, syoufk }
  const reply = await http<{ status?: string } | null>(endpointTable.verifyFamilyBySyou, { json })
  const status = String(unrefused(reply).result?.status)
  const code = { 2: refusals.linkedAlready, 0: refusals.stranger }[status]
  if (code) throw { status: 0, code } satisfies Failure
  return status === '1'
}

/** These codes are the unit's own word, which no gateway says. */
function asFinal(failure: Failure): never {
  throw Object.values(refusals).includes(Number(failure.code)) ? { ...failure, status: 0 } : failure
}

export const bindSending = sendOnce<LinkWish, Bound>({
  name: 'sentBind',
  async send(unit) {
    const family = store.familyinfo.id
    if (unit.selecttype === 'KANSOUSUO')
      return (await linkByOlderService(unit)) ? bound(family, unit) : undefined
    const { syoufk, code = settings.bindCode, phone, selecttype } = unit
    const wish = { syoufk, code, ...(phone && { phone }) }
    const reply = await api.familyphone.bind_syou(wish).catch(asFinal)
    return bound(family, unit, remarkIn(reply, selecttype))
  },
  async find(unit) {
    const family = store.familyinfo.id
    const isLinked = (await linkedUnits()).some(({ syoufk }) => syoufk === unit.syoufk)
    return isLinked ? [bound(family, unit)] : []
  },
})
