import { Contacts, PhoneType } from '@capacitor-community/contacts'
import { device, onPhone } from './device'
import { askPermission } from './permissions'

const contactName = 'Tamsel亲情电话'
const contactNote = 'Tamsel亲情电话号码请勿修改或删除'

/** Whether the phone's address book may be written. */
export const getAddressBook = () => askPermission('contacts')

/**
 * Writes the service's numbers into the address book, so that its calls are recognised. Numbers that stand there
 * already are left alone, however often this runs.
 */
export async function saveContacts(numbers: string[]) {
  const book = onPhone ? Contacts : (await import('./simulated/contacts')).contacts
  const { contacts } = await book.getContacts({ projection: { name: true, phones: true } })
  const known = new Set(contacts.flatMap(({ phones = [] }) => phones.map(({ number }) => digits(number))))
  const missing = new Set(numbers.map(digits).filter((number) => number && !known.has(number)))
  if (!missing.size) return
  await book.createContact({
    contact: {
      name: { given: contactName },
      phones: [...missing].map((number) => ({ type: PhoneType.Work, label: '座机', number })),
      // iPhones refuse notes to apps that Apple has not allowed them.
      note: device.platform === 'android' ? contactNote : undefined,
    },
  })
}

const digits = (number: string | null) => (number ?? '').replace(/[^\d+]/g, '')
