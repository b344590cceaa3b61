import { type HeldMessage, heldMessage, messageKinds } from '../service'

/** Of the family that is signed in: whoever has signed out before an answer has read no news of it. */
const holderOf = (messageId: string) =>
  [...Object.values(messageKinds).map(({ heldAs }) => heldAs), 'earlierMessage' as const]
    .map(heldMessage)
    .find((slot) => slot.read()?.messageId === messageId)

/** People know how the order of a message has ended, and no composer is to tell them once more. */
export const forgetOrder = (messageId: string) => holderOf(messageId)?.remove()

/** What people have heard of that order now; nothing once they begin to pay it anew. */
export function noteHeard(messageId: string, heard?: HeldMessage['heard']) {
  const slot = holderOf(messageId)
  const held = slot?.read()
  if (held) slot?.write({ ...held, heard })
}
