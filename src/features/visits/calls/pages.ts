import { forEverybody, waitingRoom } from '@/core/pages'
import type { CallKind } from './callKinds'

const ringing = (kind: CallKind) => ({ screen: () => import('./RingingPage.vue'), props: { kind } })

export default forEverybody({
  'pages/video/index/index': ringing('videoPhone'),
  'pages/video/index/index_hotline': ringing('warden'),
  'pages/video/index/index_shejiao': ringing('rollCall'),
  [waitingRoom]: () => import('./WaitingRoomPage.vue'),
})
