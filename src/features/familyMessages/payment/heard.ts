import { type HeldMessage, heldMessage, type MessageKind, messageKinds } from '../service'

/** Of the family that is signed in: whoever has signed out before an answer has read no news of it. */
const slots = () =>
  [...Object.values(messageKinds).map(({ heldAs }) => heldAs), 'earlierMessage' as const].map(heldMessage)
const holderOf = (messageId: string) => slots().find((slot) => slot.read()?.messageId === messageId)

/** People know how the order of a message has ended, and no composer is to tell them once more. */
export const forgetOrder = (messageId: string) => holderOf(messageId)?.remove()

/** People have cancelled all unpaid ones of a kind, and only a payment is still news. */
export function noteCancelled({ messageMode }: MessageKind) {
  for (const slot of slots()) {
    const held = slot.read()
    if (held?.messageId && held.messageMode === messageMode) slot.write({ ...held, heard: 'unpaid' })
  }
}

/** What people have heard of that order now; nothing once they begin to pay it anew. */
export function noteHeard(messageId: string, heard?: HeldMessage['heard']) {
  const slot = holderOf(messageId)
  const held = slot?.read()
  if (held) slot?.write({ ...held, heard })
}
