import { api, isRefusal, isRefusedByCode } from '@/core/server'
import { type Recipient, store } from '@/core/store'
import { orderKind } from '@/features/money/payment'
import { aliPayFunction } from '@/platform/payment'

/** All that people confirm. The order is made from this, whatever their page has loaded since. */
export interface Remittance {
  /** The family's own record at the unit. */
  familyinfofk: string
  syoufk: string
  recipient: Pick<Recipient, 'id' | 'name' | 'code' | 'syou'>
  /** As chosen or typed, without the fee. */
  amount: string
  fee: number
  total: number
}

export const remittanceOrders = orderKind<Remittance>({
  name: 'remittance',

  async place({ familyinfofk, recipient, syoufk, amount }) {
    const reply = await api.remit.create_order({
      familyinfofk,
      perinfofk: recipient.id,
      phone: store.familyinfo.phone ?? '',
      syoufk,
      totalAmount: amount,
      htype: 'alipay',
    })
    const backdata = reply.result?.backdata
    if (backdata?.errCode !== 'SUCCESS') {
      // The service may have accepted the request, with its usual word of success, and ordered nothing.
      throw { ...reply, message: reply.message?.includes('成功') ? '' : reply.message }
    }
    return { code: backdata.merOrderId, payData: backdata }
  },

  open: aliPayFunction,

  async standing(code) {
    const reply = await api.remit.get_order_result(code).catch((failure) => {
      // With nothing but a bad `code` the service may be out of order, and the money gone.
      if (!isRefusal(failure) || isRefusedByCode(failure)) throw failure
    })
    return { is: Number(reply?.result?.result) === 1 ? 'paid' : 'unpaid' }
  },
})
