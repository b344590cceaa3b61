/*
 * Puts two addresses into the demo mother's book on the first day, under fixed ids that the demo
 * letters name in their orders.
 */
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { accounts } from '../../world/people'
import { addAddress } from './book'

onFirstDay('demo addresses', () => {
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  const ends = {
    inName: '李明',
    inCode: '.',
    inZipCode: '510440',
    inAddress: '广东省广州市白云区',
    outName: mother.name,
    outPhone: mother.phone,
    outZipCode: '510630',
    outAddress: '广东省广州市天河区',
    outDetAddress: '和平路12号',
  }
  addAddress(mother, { ...ends, inDetAddress: '青山监狱208信箱', isDefault: 0 }, 'address-2')
  // Added last because `addAddress` puts new entries in front, so the default stands first.
  addAddress(mother, { ...ends, inDetAddress: '青山路8号青山监狱三监区', isDefault: 1 }, 'address-1')
})
