import { askRows, endpointTable } from '@/core/server'
import { walletBalances } from '@/features/money/wallet'
import { type DefaultUnit, listHeldPlans, messageKinds } from '../../service'

/** What can be sent with a plan. */
export const planKinds = [messageKinds.letter, messageKinds.video] as const
export type PlanKind = (typeof planKinds)[number]['name']

/** A number of months of letters, or of videos, at one unit. */
export interface Plan {
  chargeId: string
  /** "3个月" */
  chargeName: string
  /** Yuan. */
  chargeValue: number
  originalValue: number
  /** A picture that says all of this. */
  background?: string | null
}

interface Tips {
  letterTips?: string
  videoTips?: string
}

/** What a unit sells, until when the family has bought it already, and what it has to pay with. */
export async function fetchOffer({ data: unit, tag }: DefaultUnit) {
  if (!unit || tag.type !== '1') return undefined
  const { syoufk } = unit
  const plansFor = (kind: PlanKind) => {
    const { messageMode: chargeMode } = messageKinds[kind]
    return askRows<Plan>(endpointTable.query_page, { type: tag.type, syoufk, chargeMode, status: 1 })
  }
  const [letter, video, [tips], { balance }, held] = await Promise.all([
    plansFor('letter'),
    plansFor('video'),
    askRows<Tips>(endpointTable.getChargeTips, { syoufk }),
    walletBalances(),
    listHeldPlans(syoufk),
  ])
  const endOf = (kind: PlanKind) =>
    held.find(({ chargeMode }) => Number(chargeMode) === messageKinds[kind].messageMode)?.quitTime ??
    undefined
  return {
    plans: { letter, video },
    tips: { letter: tips?.letterTips, video: tips?.videoTips },
    ends: { letter: endOf('letter'), video: endOf('video') },
    balance,
  }
}
