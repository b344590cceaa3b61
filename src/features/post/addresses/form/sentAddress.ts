import { sendOnce } from '@/core/sending'
import { askServer, endpointTable } from '@/core/server'
import { agreed, type MailAddress, readAddresses } from '../addressBook'
import { type AddressTexts, textNames } from './addressFields'

/** A new entry has no `id` yet. */
type SentAddress = AddressTexts & Pick<MailAddress, 'isDefault'> & { id?: string }

/** Sent once, since each sending without an `id` makes another entry. */
export const sentAddress = sendOnce<SentAddress, SentAddress>({
  name: 'sentAddress',

  async send(address) {
    await agreed(askServer(endpointTable.addmail_address, { ...address, inCode: '.' }))
    return address
  },

  async find(sent) {
    const book = await readAddresses()
    return book.filter(
      (kept) => textNames.every((name) => kept[name] === sent[name]) && kept.id === (sent.id ?? kept.id),
    )
  },
})
