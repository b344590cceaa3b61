/*
 * Keeps the simulated phone's contacts in the browser's storage, through `keptList`.
 */
import type { ContactPayload, CreateContactOptions } from '@capacitor-community/contacts'
import { keptList } from './lists'

const book = keptList<ContactPayload>('contacts')

export const contacts = {
  getContacts: async () => ({ contacts: book.read() }),
  async createContact({ contact }: CreateContactOptions) {
    const contactId = String(Date.now())
    // `contactId` comes last, so it replaces one that `contact` may bring.
    book.write([...book.read(), { ...contact, contactId } as ContactPayload])
    return { contactId }
  },
}
