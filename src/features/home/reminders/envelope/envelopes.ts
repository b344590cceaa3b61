import { shallowReactive } from 'vue'
import { showToast } from '@/core/notices'
import { askServer, endpointTable, messageOf, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'
import { type Home, tellAtHome } from '../home'
import RedEnvelope from './RedEnvelope.vue'
import type { Envelope, PushedEnvelope } from './types'

const turnOfCoin = 1000
const overHome = 2

/** Its state outlasts its view, which a call may take away in the middle of a claim. */
function closedEnvelope(pushed: PushedEnvelope): Envelope {
  const envelope = shallowReactive<Envelope>({ pushed, state: 'closed', claim })

  async function claim() {
    if (envelope.state !== 'closed') return
    envelope.state = 'claiming'
    const { couponId, tmRedpacketReceiveId } = pushed
    try {
      const wish = { couponId, tmRedpacketReceiveId }
      const { result } = await askServer<{ status?: unknown } | null>(endpointTable.receiveRedpacket, wish)
      if (Number(result?.status) !== 1) throw { message: messageOf(result, '领取失败') }
      await pause(turnOfCoin)
      envelope.state = 'open'
    } catch (failure) {
      envelope.state = 'closed'
      if (!envelope.isPutAway) showToast(messageOf(failure))
    }
  }

  return envelope
}

/** Answers `getRedData`, which hands out the coupons that the server has pushed, one envelope at a time. */
export function useEnvelopes(home: Home) {
  return useAction(async () => {
    const { id } = store.familyinfo
    if (!id) return
    const wish = { id, ejectType: overHome }
    const list = await home.find<PushedEnvelope[]>(endpointTable.getRedpacketDetail, wish).catch(tellAtHome)
    for (const envelope of rowsOf(list || []).map(closedEnvelope)) {
      await home.ask({ rank: 'offer', view: RedEnvelope, props: { envelope } })
      envelope.isPutAway = true
    }
  }).run
}
