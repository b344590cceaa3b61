import { closePages, isWaitingRoom, supersede, topRoute, waitingRoom } from '@/core/pages'
import { settleVisitNotices, visitCallEnds, visitCalls } from '@/platform/meetingPlugin'

/** The call of a remote visit opens the waiting room, and its end closes it. */
export function followVisitCalls() {
  visitCalls.listen((call) => void supersede(isWaitingRoom, waitingRoom, { ...call, orderId: '' }))
  visitCallEnds.listen(() => {
    if (isWaitingRoom(topRoute())) void settleVisitNotices()
    void closePages(isWaitingRoom)
  })
}
