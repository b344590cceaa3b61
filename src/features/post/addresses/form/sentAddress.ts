import { storedChoice } from '@/core/pages'
import { sendOnce } from '@/core/sending'
import { askServer, endpointTable } from '@/core/server'
import { agreed, type MailAddress, readAddresses } from '../addressBook'
import { type AddressTexts, saysSame } from './addressFields'

/** A new entry has no `id` yet. */
export type SentAddress = AddressTexts & Pick<MailAddress, 'isDefault'> & { id?: string }

/** What has just been saved, for the list that opened the form. */
export const savedAddress = storedChoice<SentAddress>('savedAddress')

/** Sent once, since each sending without an `id` makes another entry. */
export const sentAddress = sendOnce<SentAddress, SentAddress>({
  name: 'sentAddress',
  mayBeRepeated: true,

  async send(address) {
    await agreed(askServer(endpointTable.addmail_address, { ...address, inCode: '.' }))
    return address
  },

  async find(sent) {
    const book = await readAddresses()
    return book.filter((kept) => saysSame(kept, sent) && kept.id === (sent.id ?? kept.id))
  },
})
