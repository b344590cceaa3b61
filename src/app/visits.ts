import { goBack, openPage, topRoute } from '@/core/pages'
import { settleVisitNotices, visitCallEnds, visitCalls } from '@/platform/meetingPlugin'

const waitingRoom = 'pages/meetingPackage/waitForVideo/waitForVideo'

/** The call of a remote visit opens the waiting room, and its end closes it. */
export function followVisitCalls() {
  visitCalls.listen((call) => void openPage(waitingRoom, { ...call, orderId: '' }))
  visitCallEnds.listen(() => {
    if (topRoute() !== waitingRoom) return
    void settleVisitNotices()
    void goBack()
  })
}
