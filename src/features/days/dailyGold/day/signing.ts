/*
 * Wraps the requests for signing in, the sign-in list, the gold count, the reminder and the
 * rewards for long runs. Most go through `askGold`, which throws on a refusal; lists that may be
 * missing become empty arrays. `claims` reads the raw reply instead, because one code needs its
 * own treatment.
 */
import { readDate } from '@/core/format'
import { askServer, endpointTable, rowsOf, unrefused, unrefusedByCode } from '@/core/server'
import { askGold } from '../activity'
import { sendForGold } from '../record/goldRecord'

export interface SignDay {
  name: string
  gold: number
  /** "Y" once it is signed. */
  isDraw: string
}

/** Pays extra for so many days in a row. */
export interface LongSignRule {
  id: string
  name: string
  gold: number
  longDay: number
}

export interface SignList {
  /** The current seven days. */
  activitySigns: SignDay[]
  activityLongSigns: LongSignRule[]
}

export interface UserSign {
  /** 1: signed in by this very request; 2: today was signed before. */
  signStatus: number
  /** The rules whose reward can be claimed. */
  longIds?: string[] | null
}

export interface GoldQuantity {
  gold: number
  /** "Y": reminded every day. */
  signWarn: string
}

/**
 * A failed sign-in leaves no `sign` at all, which counts as not signed.
 */
export const isSigned = (sign?: UserSign) => sign?.signStatus === 1 || sign?.signStatus === 2

export const signIn = (activityId: string) => askGold<UserSign>(endpointTable.userSign, { activityId })
export async function findSignList(id: string): Promise<SignList> {
  const found = await askGold<SignList | null>(endpointTable.signList, { id })
  return {
    activitySigns: rowsOf(found?.activitySigns),
    activityLongSigns: rowsOf(found?.activityLongSigns),
  }
}
export const findGold = () => askGold<GoldQuantity>(endpointTable.userGold)
export const setReminder = (signWarn: string) => askGold(endpointTable.signWarn, { signWarn })

/** As "2026-12-27". */
export async function findSignedDays(activityId: string) {
  const rows = await askGold<{ signTimeFormat: string }[]>(endpointTable.signCalendar, { activityId })
  return rowsOf(rows).map(({ signTimeFormat }) => readDate(signTimeFormat))
}

const claimedAlready = 601

/**
 * `gold` is part of the wish but is not sent to the server: the request names just the activity
 * and the rule.
 */
export const claims = sendForGold<{ activityId: string; ruleId: string; gold: number }>(
  'sentSignInClaim',
  async (wish) => {
    const { activityId, ruleId } = wish
    const reply = await askServer(endpointTable.longSign, { activityId, ruleId }, { method: 'GET' })
    // The code may come as the text "601", hence `Number`. Setting `status` to 0 makes this a
    // final refusal, not one that a code gives for now.
    if (Number(reply.code) === claimedAlready) throw { ...reply, status: 0 }
    return unrefused(unrefusedByCode(reply))
  },
)
