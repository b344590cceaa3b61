import { sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { type LinkedOffice, linkedOffice } from './linkedOffice'

interface OfficeWish extends LinkedOffice {
  phone?: string
  smsCode: string
  /** The first link of an account, or one in place of another. */
  bindType: 'bind' | 'updateBind'
}

export const officeLinking = sendOnce<OfficeWish, LinkedOffice>({
  name: 'sentOfficeLink',
  async send({ name, syoufk, ...wish }) {
    const service = { type: 'checkRollService', busCode: 'checkRollCode' }
    await askResult(endpointTable.user_bind_syou, { syoufk, ...wish, ...service })
    return { name, syoufk }
  },
  async find({ syoufk }) {
    const office = await linkedOffice()
    return office?.syoufk === syoufk ? [office] : []
  },
  idOf: ({ syoufk }) => syoufk,
})
