/*
 * Keeps, per person and day, how the community is used: visits with their duration, pages browsed
 * and tags seen. A visit is recorded first, read back for its id and then updated by that id,
 * while browses and tag visits are only appended.
 */
import { type Call, needs, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import { personOf } from '../world/community'

interface Visit {
  id: string
  communityUserId: string
  /** "2" on the day of the registration. */
  old: '1' | '2'
  duration: number
  /** YYYY-MM-DD, by the phone's clock. */
  visitTm: string
}
type OnADay = Pick<Visit, 'communityUserId' | 'visitTm'>

const visits = state<Visit[]>('communityVisits', () => [])
const browses = state<(OnADay & { url: string; frequent: number })[]>('communityBrowses', () => [])
const tagVisits = state<(OnADay & { tmTagIds: string[] })[]>('communityTagVisits', () => [])

/**
 * The person is taken from the caller; the communityUserId in the request has to be there but is
 * not used.
 */
const dayOf = ({ caller, data: { visitTm } }: Call): OnADay => ({
  communityUserId: personOf(caller).communityUserId,
  visitTm,
})

/**
 * Rows stay in the order they were added, so the first one found is the earliest of that day.
 */
function on<Row extends OnADay>(rows: Row[], call: Call) {
  const { communityUserId, visitTm } = dayOf(call)
  return rows.filter((one) => one.communityUserId === communityUserId && one.visitTm === visitTm)
}

export default operations({
  cma_loginRecordInfo: needs('communityUserId visitTm', (call) => okByCode(on(visits, call)[0])),

  cma_loginRecord: needs('communityUserId visitTm old duration', (call) => {
    const { old, duration } = call.data
    // Repeating the call on the same day adds nothing, so a person has at most one visit a day.
    if (!on(visits, call).length)
      visits.push({ id: `visit-${visits.length + 1}`, ...dayOf(call), old, duration: Number(duration) })
    return okByCode('')
  }),

  cma_loginRecordUpdate: needs('id communityUserId visitTm old duration', (call) => {
    // Searched among the caller's visits of that day, so the id of another person's visit or of
    // another day is refused.
    const visit = on(visits, call).find(({ id }) => id === call.data.id)
    if (!visit) return refuse('未查询到该访问记录')
    visit.duration = Number(call.data.duration)
    return okByCode('')
  }),

  cma_userUserTime: needs('communityUserId visitTm', (call) =>
    okByCode({ frequent: on(browses, call).length }),
  ),

  cma_userViewRecord: needs('communityUserId visitTm url frequent', (call) => {
    const { url, frequent } = call.data
    // A url seen before gets a row again: cma_userUserTime counts rows and does not add up their
    // frequent.
    browses.push({ ...dayOf(call), url, frequent })
    return okByCode('')
  }),

  /** Whoever tells no content gets no tags. */
  cma_contentTag: needs('id= type', ({ data }) =>
    okByCode(data.id ? [{ id: 'tag-family' }, { id: 'tag-letters' }] : []),
  ),

  cma_saveContentTag: needs('communityUserId visitTm tmTagIds=', (call) => {
    tagVisits.push({ ...dayOf(call), tmTagIds: call.data.tmTagIds })
    return okByCode('')
  }),
})
