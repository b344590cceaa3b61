import { store } from '@/core/store'
import { keepVideoTelephone } from '@/features/account'
import { getAddressBook, saveContacts } from '@/platform/contacts'
import { device } from '@/platform/device'

const firstAndroidThatWrites = 8

/** Writes the numbers from which calls come into the address book, so that people know who it is. Nobody is told. */
export async function saveServiceNumbers() {
  if (!(await getAddressBook())) return
  const numbers = await keepVideoTelephone()
  if (!numbers) return
  const isAndroid = device.platform === 'android'
  const isTooOld = isAndroid && Number.parseInt(device.osVersion, 10) < firstAndroidThatWrites
  const isDone =
    isTooOld ||
    (await saveContacts(numbers.split(',')).then(
      () => true,
      () => false,
    ))
  if (isAndroid) store.promiseStatus.contacts = isDone
}
