import { askResult, endpointTable } from '@/core/server'
import { defaultUnit, type FamilyMessage, isFeeDue, isReceived, isUnpaid } from '../service'

/** Who has written it, and to whom. */
export function peopleOf(message: FamilyMessage) {
  const { perinfoName, theSenderName, familyName } = message
  return isReceived(message)
    ? { from: perinfoName, to: familyName }
    : { from: theSenderName || familyName, to: perinfoName }
}

/** Where they are known: only the default unit's are. */
const termsOf = ({ syoufk }: FamilyMessage) =>
  defaultUnit.value?.data?.syoufk === syoufk ? defaultUnit.value.tag : undefined

/** Nothing of it is shown before people have paid for reading it, which only some units ask for. */
export function isKeptBack(message: FamilyMessage) {
  const terms = termsOf(message)
  return isFeeDue(message) && (!terms || terms.type === '3')
}

export const canBePaid = (message: FamilyMessage) =>
  isReceived(message) ? isKeptBack(message) : isUnpaid(message) && !termsOf(message)?.isFree

/** Only what came from inside: on the family's own letter the mark says that it was read there. */
export const markRead = ({ messageId }: FamilyMessage) =>
  askResult(endpointTable.familyemail_send, { messageId, viewStatus: 1 })
