import { changeInTurn } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { isSame } from '@/features/money/payment'
import { addressText, type MailAddress } from '@/features/post/addresses'
import { type OrderKey, type PostOrder, readOrder } from '../postOrder'

interface AddressedOrder extends PostOrder {
  recName?: string
  recAddress?: string
}

/** Tells of an entry of the address book whether an order goes there. Who sends it an order does not tell. */
export async function destinationOf(key: OrderKey) {
  const order = await readOrder<AddressedOrder>(key)
  const names = [order?.recName, order?.criminalName]
  return (address: MailAddress) =>
    order?.recAddress === addressText(address) && names.includes(address.inName)
}

/** The last change that got no yes. It may be made all the same, and an order takes too few of them to send it twice. */
let unanswered: object | undefined

/** Has a placed order go to this entry of the address book. A late change must not bring an older address back. */
export function changeOrderAddress(key: OrderKey, address: MailAddress) {
  const isSentThere = async () => (await destinationOf(key))(address)
  /** Then only the sender changes. */
  let wasSentThere = true
  const change = {
    emailOrderFk: key.id,
    recName: address.inName,
    recArea: address.inAddress,
    recAddress: address.inDetAddress,
    recPostCode: address.inZipCode,
    sendName: address.outName,
    sendArea: address.outAddress,
    sendAddress: address.outDetAddress,
    sendPostCode: address.outZipCode,
    sendPhone: address.outPhone,
  }

  return changeInTurn({
    record: `address of ${key.id}`,
    async send() {
      const isThere = await isSentThere().catch(() => undefined)
      if (isThere && isSame(change, unanswered)) return
      wasSentThere = isThere ?? true
      unanswered = wasSentThere ? undefined : change
      await askResult(endpointTable.changeOrderAddressUpdateAddr, change)
      unanswered = undefined
    },
    isDone: async () => !wasSentThere && (await isSentThere()),
  })
}
