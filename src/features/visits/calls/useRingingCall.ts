import { type Ref, ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { closePages, isRingingScreen, onLoad, onUnload } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { MeetingModule } from '@/platform/meetingModule'
import {
  enterMeeting2,
  enterMeeting3,
  type OnMeetingMessage,
  type RingingCall,
  rejectCall,
} from '@/platform/meetingPlugin'
import type { CallPosition } from './useCallPosition'

/** What the other side sees. */
const ownName = () => store.familyinfo.name || store.familyinfo.syoufks?.[0]?.familyname || ''

/** A refusal may have signed the module out; home says whether calls still ring. */
async function turnDown(room = '') {
  await rejectCall(room)
  store.ywlogin = (await MeetingModule.isLogin().catch(() => false)) ? 'yes' : 'no'
}

/** The call of the page's query. With a `position` it is answered as wardens and roll calls want it. */
export function useRingingCall(position?: Ref<CallPosition>) {
  const call = shallowRef<Partial<RingingCall>>({})
  const inCall = ref(false)
  let isClosed = false

  onLoad(({ home, duration, name, familyType, meetingType, title, recordId, detailAddress }) => {
    call.value = { home, duration, name, familyType, meetingType, title, recordId, detailAddress }
  })
  // However the screen goes, and only here: so no call rings on, and none is refused twice.
  onUnload(() => {
    isClosed = true
    return inCall.value || turnDown(call.value.home)
  })

  const onMessage: OnMeetingMessage = ({ msg }) => {
    // The module may still refuse a call that is over.
    if (msg !== 'fail' || isClosed) return
    inCall.value = false
    showToast('视频加载失败')
  }

  const { run: answer, busy: isEntering } = useAction(() => {
    inCall.value = true
    const answered = { ...call.value, name: ownName() }
    return position
      ? enterMeeting3({ ...answered, ...position.value }, onMessage)
      : enterMeeting2(answered, onMessage)
  })

  function refuse() {
    inCall.value = false
    return closePages(isRingingScreen)
  }

  return { call, inCall, isEntering, answer, refuse }
}
