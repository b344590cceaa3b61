import { later, review } from '../server/clock'
import type { FamilyMessage } from './messages'
import { modeNames } from './terms'

/** The unit looks at a message, and what has passed is read inside; both wait while a refund is asked for. */
export function awaitReview(message: FamilyMessage, isOnItsWay: () => boolean) {
  const { perinfoName, mode } = message
  function read() {
    message.isRead = true
  }
  function approve() {
    message.checkStatus = '1'
    later(5, `${perinfoName}查看${modeNames[mode]}`, read, isOnItsWay)
  }
  function refuse() {
    Object.assign(message, { checkStatus: '2', checkRemark: '内容不符合单位规定，请修改后重新发送' })
  }
  review({ title: `给${perinfoName}的${modeNames[mode]}`, approve, refuse, waits: isOnItsWay })
}
