import { api, type Opened, type Reply } from '@/core/server'
import { store } from '@/core/store'

/** The unit that a family links itself to, or applies at. */
export interface UnitToLink {
  /** Empty while none is chosen. */
  syoufk: string
  syoufkname: string
  /** The unit's type. */
  selecttype: string
}

export const noUnitYet = (selecttype = 'JIANYU'): UnitToLink => ({ syoufk: '', syoufkname: '', selecttype })

/** Whether the unit's visits are open to the family ("Y"), will be after a review ("W"), or are not. */
export type StepOutcome = { type: 'family_news_open'; isopen: 'Y' | 'W' } | { type: 'family_news_no' }

/** A unit has accepted, and has something to say. */
export interface RefundNotice {
  refundRemark?: string
  /** "Y": a visit can be booked at once. */
  isAppoint?: string
  /** The unit's type. */
  syoufkID?: string
  /** It answers an application, not a link. */
  addFamily: boolean
}

/** How a link or an application ends that the unit has accepted. */
export type Acceptance = { is: 'result'; outcome: StepOutcome } | { is: 'remark'; notice: RefundNotice }

/** A unit that does not know the family takes its documents as proof, or takes none. */
export type RelationOutcome = Acceptance | { is: 'proofWanted' } | { is: 'noDocuments' }

/** What a unit offers to the signed-in family. */
export async function openStatus(syoufk: string) {
  const phone = store.familyinfo.phone ?? ''
  return (await api.familyphone.check_syou_open_status({ syoufk, phone })).result
}

export async function outcomeAt(syoufk: string): Promise<StepOutcome> {
  const { isopen } = await openStatus(syoufk)
  return isopen === 'Y' || isopen === 'W' ? { type: 'family_news_open', isopen } : { type: 'family_news_no' }
}

/** The remark in the reply to a link or an application. Detention centres make none. */
export function remarkIn({ code, result }: Reply<Opened | null>, syoufkID: string): Opened | undefined {
  if (![1003, 1004].includes(code) || !['JIANYU', 'JIEDUSUO'].includes(syoufkID)) return undefined
  return { refundRemark: result?.refundRemark, isAppoint: result?.isAppoint }
}
