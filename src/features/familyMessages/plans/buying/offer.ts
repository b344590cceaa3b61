import { askResult, endpointTable } from '@/core/server'
import { walletBalances } from '@/features/money/wallet'
import { type DefaultUnit, messageKinds } from '../../service'

/** What can be sent with a package. */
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

interface HeldPackage {
  chargeMode: number | string
  quitTime: string
}

/** What a unit sells, until when the family has bought it already, and what it has to pay with. */
export async function fetchOffer({ data: unit, tag }: DefaultUnit) {
  if (!unit || tag.type !== '1') return undefined
  const { syoufk } = unit
  const plansFor = async (kind: PlanKind) => {
    const wish = { type: tag.type, syoufk, chargeMode: messageKinds[kind].messageMode, status: 1 }
    return (await askResult<{ data?: Plan[] | null }>(endpointTable.query_page, wish)).data ?? []
  }
  const [letter, video, { data }, { balance }, { data: held }] = await Promise.all([
    plansFor('letter'),
    plansFor('video'),
    askResult<{ data?: Tips[] | null }>(endpointTable.getChargeTips, { syoufk }),
    walletBalances(),
    askResult<{ data?: HeldPackage[] | null }>(endpointTable.get_open_status, { syoufk, status: '1' }),
  ])
  const [tips] = data ?? []
  const endOf = (kind: PlanKind) =>
    held?.find(({ chargeMode }) => Number(chargeMode) === messageKinds[kind].messageMode)?.quitTime
  return {
    plans: { letter, video },
    tips: { letter: tips?.letterTips, video: tips?.videoTips },
    ends: { letter: endOf('letter'), video: endOf('video') },
    balance,
  }
}
