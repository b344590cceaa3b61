import { events } from '@/core/events'
import { sendOnce } from '@/core/sending'
import { askAccepted, endpointTable, isRefusal } from '@/core/server'
import { type LinkedOffice, linkedOffice } from './linkedOffice'

declare module '@/core/events' {
  interface AppEvents {
    /** People may have gone back to their roll call before the link was answered. */
    officeLinked: undefined
  }
}

interface OfficeWish extends LinkedOffice {
  phone?: string
  smsCode: string
  /** The first link of an account, or one in place of another. */
  bindType: 'bind' | 'updateBind'
}

async function findLink({ syoufk }: { syoufk: string }) {
  const office = await linkedOffice()
  return office?.syoufk === syoufk ? [office] : []
}

export const officeLinking = sendOnce<OfficeWish, LinkedOffice>({
  name: 'sentOfficeLink',
  async send({ name, syoufk, ...wish }) {
    const service = { type: 'checkRollService', busCode: 'checkRollCode' }
    try {
      await askAccepted(endpointTable.user_bind_syou, { syoufk, ...wish, ...service })
      return { name, syoufk }
    } catch (failure) {
      // An office also refuses those whom another phone of the account has just linked to it.
      const [linked] = isRefusal(failure) ? await findLink({ syoufk }).catch(() => []) : []
      if (linked) return linked
      throw failure
    }
  },
  find: findLink,
  idOf: ({ syoufk }) => syoufk,
  forget: () => events.emit('officeLinked'),
})
