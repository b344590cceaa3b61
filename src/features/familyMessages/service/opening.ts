import { openPage } from '@/core/pages'
import { messageKindOf, messageKinds } from './kinds'
import type { FamilyMessage } from './message'

type Named = Pick<FamilyMessage, 'messageId' | 'type' | 'messageMode' | 'perinfoName'>

/** What a message is called and where it is shown. */
export const shownKind = ({ messageMode }: Pick<Named, 'messageMode'>) =>
  messageKindOf(messageMode) ?? messageKinds.image

/** "给张伟发送的信件"; of a letter from inside it is the reading that orders are about. */
export const titleOf = ({ type, messageMode, perinfoName = '' }: Omit<Named, 'messageId'>, sent = '发送的') =>
  `${type === '1' ? '给' : '查看'}${perinfoName}${sent}${shownKind({ messageMode }).orderWord}`

export const openMessage = (message: Named) =>
  openPage(shownKind(message).detail, { messageId: message.messageId })

/** To where an unpaid message is changed. */
export const rewriteMessage = (message: Pick<Named, 'messageId' | 'messageMode'>) =>
  openPage(shownKind(message).composer, { messageId: message.messageId })

export const openMessageOrder = (messageId: string) =>
  openPage('pages/familyMessage/remarks/components/unit-master/order-detail', { messageId })

/** To where a message that is on the server is paid, or the reading of a letter from inside. That page reads the price itself. */
export function openPayment(message: Named) {
  const { messageId, type, perinfoName: theSenderName } = message
  if (type === '2') return openPage(messageKinds.letter.payPage, { messageId, type: '3', theSenderName })
  const { payPage, payType } = shownKind(message)
  return openPage(payPage, { messageId, type: payType, theSenderName })
}
