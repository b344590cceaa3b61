import { api, isRefusal, serverNow } from '@/core/server'
import { keptForFamily, type Recipient, store } from '@/core/store'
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

/** The order that Alipay has last called paid. That is no proof, but too much to let people pay again. */
const alipaysWord = () => keptForFamily<{ code: string; at: number }>('remittanceAtAlipay')
/** For so long its money may be on the way; then the server's no holds. */
const patience = 10 * 60_000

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

  async open(backdata) {
    const word = alipaysWord()
    const answer = await aliPayFunction(backdata)
    if (answer === 'success') word.write({ code: backdata.merOrderId, at: serverNow() })
    return answer
  },

  async standing(code) {
    const reply = await api.remit.get_order_result(code).catch((failure) => {
      if (!isRefusal(failure)) throw failure
    })
    if (reply?.result?.result === 1) return { is: 'paid' }
    const word = alipaysWord().read()
    return { is: word?.code === code && serverNow() - word.at < patience ? 'settling' : 'unpaid' }
  },
})
