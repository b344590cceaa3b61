/*
 * Tells a family which units have opened the message service, on what terms, whom they can write
 * to there and how many messages are left this month. The terms come from terms.ts, and `unitRow`
 * puts them into the shape that the unit lists share. The account's book is separate from these:
 * it is a list of account ids, read by one operation and extended by another.
 */
import { speaksFully } from '../server/barely'
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import { linkedInmates, unitsOf } from '../world/links'
import { familyOf } from '../world/people'
import type { Unit } from '../world/units'
import { leftThisMonth } from './messages'
import { jqIdOf } from './rows'
import { limits, modeNames, modeOf, modes, openTerms, openUnits, termsOf } from './terms'

/** The real service may write a number for a code. */
const sent = (code: string) => (speaksFully ? code : Number(code))

/**
 * Works for units without the service too: `terms` is then undefined, the status is 0 and both
 * monthly counts are 0. A `chargeType` of 3 covers everything but plans, so free units are told
 * apart by `freeStatus`.
 */
function unitRow({ syoufk, name }: Unit) {
  const terms = termsOf(syoufk)
  return {
    syoufk,
    syouName: name,
    status: sent(terms ? '1' : '0'),
    freeStatus: terms?.charge === 'free' ? 'Y' : 'N',
    chargeType: sent(terms?.charge === 'plans' ? '1' : '3'),
    payMode: sent(terms?.payMode ?? ''),
    sendTimes: terms?.perMonth[1] ?? 0,
    videoTimes: terms?.perMonth[2] ?? 0,
  }
}

/** Who has a book for messages; the first message makes one. */
const books = state<string[]>('messageBooks', () => [])

export default operations({
  /** With a unit: whether that one has opened the service. Without: the family's own units. */
  queryOpenSyou: ({ caller, data }) => {
    // With a unit, an empty list and a count of 0 mean that it has not opened the service. The
    // family's own units are listed either way, and `status` tells them apart.
    const found = data.syoufk
      ? openUnits().filter(({ syoufk }) => syoufk === data.syoufk)
      : unitsOf(caller).filter(({ type }) => type === 'JIANYU')
    return ok({ data: found.map(unitRow), count: found.length })
  },

  query_Syou: needs('status', () => okByCode({ data: openUnits().map(unitRow) })),

  familyMessageSyouDetail: needs('syoufk', ({ data }) =>
    okByCode({
      status: termsOf(data.syoufk) ? '1' : '0',
      unopenedTip: '该单位暂未开通家信服务，请选择其他单位',
    }),
  ),

  query_syou_count: needs('messageMode', ({ caller, data }) => {
    // Without a unit in the request, the first of the family's units that has opened the service
    // stands in; if there is none, the answer is an empty list.
    const syoufk = data.syoufk ?? unitsOf(caller).find((one) => termsOf(one.syoufk))?.syoufk
    if (!syoufk) return ok({ data: [] })
    const mode = modeOf(data.messageMode)
    // Refuses a unit named in the request that has not opened the service.
    const { perMonth } = openTerms(syoufk)
    const lastCount = leftThisMonth(caller, syoufk, mode)
    const intro = `每月可发送${perMonth[mode]}次${modeNames[mode]}，本月还可发送${lastCount}次`
    return ok({ data: [{ messageMode: mode, lastCount, intro, ...limits }] })
  }),

  reqQueryPageBysyou: needs('syoufk type status', ({ data }) => {
    const { prices, readCost } = openTerms(data.syoufk)
    // Only the letter row carries these; for modes 2 and 5 the spread of `false` adds nothing. A
    // `readCost` of 0 gives 'N'.
    const reading = { readSet: readCost ? 'Y' : 'N', readCost }
    return ok({
      data: modes.map((mode) => ({ chargeMode: mode, sendCost: prices[mode], ...(mode === 1 && reading) })),
    })
  }),

  getChargeTips: needs('syoufk', () =>
    ok({
      data: [
        {
          letterTips: '开通后每月可发送家书，单位审核后送达。',
          videoTips: '开通后每月可发送视频，单位审核后播放。',
        },
      ],
    }),
  ),

  familyemial_relation: needs('syoufk phone creuser', ({ caller, data }) =>
    ok({
      rows: linkedInmates(caller, data.syoufk).map((inmate) => ({
        perinfo: { name: inmate.name, code: inmate.code, tamselid: jqIdOf(inmate) },
        familyinfo: familyOf(inmate).map(({ id, name }) => ({ id, name })),
      })),
    }),
  ),

  if_has_familyemail: needs('userId status', ({ caller }) =>
    ok({ data: books.includes(caller.id) ? [{ userId: caller.id }] : [] }),
  ),

  familyemail_open: needs('userId type bookStatus', ({ caller }) => {
    // Keeps each account in the list at most once.
    if (books.includes(caller.id)) return refuse('您已开通家信服务')
    books.push(caller.id)
    return ok('')
  }),
})
