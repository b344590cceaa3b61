import { sendOnce } from '@/core/sending'
import { api, type Opened } from '@/core/server'
import { store } from '@/core/store'
import { refreshFamily } from '@/features/account'
import { linkedUnits } from '@/features/units'
import { settings } from '@/settings'
import { remarkIn, type UnitToLink } from '../outcome'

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

export const bindSending = sendOnce<UnitToLink, Bound>({
  name: 'sentBind',
  async send(unit) {
    const family = store.familyinfo.id
    const reply = await api.familyphone.bind_syou({ syoufk: unit.syoufk, code: settings.bindCode })
    return bound(family, unit, remarkIn(reply, unit.selecttype))
  },
  async find(unit) {
    const family = store.familyinfo.id
    const isLinked = (await linkedUnits()).some(({ syoufk }) => syoufk === unit.syoufk)
    return isLinked ? [bound(family, unit)] : []
  },
})
