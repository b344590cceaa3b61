import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { AppointmentRecord } from '@/core/server'
import { store } from '@/core/store'
import { flows } from '../flows'
import type { BookingWish, VisitFlow } from '../flows/flow'
import { isSameVisit } from '../flows/sameVisit'
import { bookingSending, type FlowWish } from './sentBooking'

const visit = { syoufk: 'jy-qingshan', perinfoname: '李明', appointdate: '2025-03-07 14:00' }
const wish = { ...visit, percode: '1', note: '', creuser: 'family-1', family: [], followman: [] }

describe('an unanswered booking at a prison is found again', () => {
  const sent = { ...wish, at: Date.parse('2025-03-05T08:00:00+08:00') }
  const booking = {
    ...visit,
    id: '1',
    appointdate: '2025-03-07 14:00:00',
    cretime: '2025-03-05 08:00:03',
    status: 'W',
  }

  it.each([
    ['by inmate, time and moment', {}, true],
    ['although the clocks differ a little', { cretime: '2025-03-05 07:59:50', status: 'N' }, true],
    ['whenever it was made, while it is open', { cretime: '2025-03-05 07:20:00' }, true],
    ['but not in one that was cancelled before', { cretime: '2025-03-04 08:00:03', status: 'Q' }, false],
    ['though it has been cancelled since', { cretime: '2025-03-05 08:00:03', status: 'Q' }, true],
    ['but not at another time', { appointdate: '2025-03-07 14:30:00' }, false],
    ['but not in a record without a time', { appointdate: undefined }, false],
    ['but not for somebody else', { perinfoname: '陈涛' }, false],
    ['but not at another unit', { syoufk: 'jy-linjiang' }, false],
  ])('%s', (_, own, expected) => expect(flows.prison.isRecordOf(sent, { ...booking, ...own })).toBe(expected))
})

describe('a flow whose reply is only a status, and whose records name neither unit nor moment', () => {
  let records: Partial<AppointmentRecord>[]
  const reply = vi.fn<(wish: BookingWish) => Promise<{ status: number }>>()

  async function carryOut({ perinfoname, appointdate }: BookingWish) {
    records.unshift({ id: `visit-${records.length + 1}`, perinfoname, appointdate, status: 'W' })
    return { status: 2 }
  }

  const terse: VisitFlow = {
    ...flows.prison,
    async book(wish) {
      const answer = await reply(wish)
      if (answer.status === 0) throw answer
      return {}
    },
    isRecordOf: isSameVisit,
    records: {
      ...flows.prison.records,
      find: async (wanted) => ({
        rows: records.filter(({ status }) => status === wanted) as AppointmentRecord[],
        pageCount: 1,
      }),
    },
  }
  Object.assign(flows, { terse })

  async function book(appointdate = visit.appointdate) {
    const course = bookingSending.submit({ ...wish, appointdate, kind: 'terse' as FlowWish['kind'] })
    await vi.advanceTimersByTimeAsync(60_000)
    const outcome = await course
    return outcome?.is === 'made' ? { ...outcome, extra: await outcome.extra } : outcome
  }

  beforeEach(() => {
    vi.useFakeTimers()
    localStorage.clear()
    store.familyinfo = { id: 'family-1' }
    records = []
    reply.mockReset().mockImplementation(carryOut)
  })
  afterEach(() => vi.useRealTimers())

  it.each<[string, typeof carryOut, object]>([
    ['accepted', carryOut, { is: 'made', wasAnswered: true }],
    ['refused', async () => ({ status: 0 }), { is: 'refused' }],
    ['unanswered', (wish) => carryOut(wish).then(() => Promise.reject({})), { made: { id: 'visit-1' } }],
  ])('knows a booking that is %s', async (_, answer, outcome) => {
    reply.mockImplementationOnce(answer)
    expect(await book()).toMatchObject(outcome)
  })

  it.each([
    ['the same time', visit.appointdate, true],
    ['another time', '2025-03-10 09:00', true],
    ['the same time', visit.appointdate, false],
  ])('repeated for %s (%s), has an extra one only if the first arrives: %s', async (_, time, arrives) => {
    reply.mockRejectedValueOnce({})
    expect(await book()).toMatchObject({ is: 'lost' })
    if (arrives) setTimeout(() => carryOut(wish), 8000)
    expect(await book(time)).toMatchObject({ is: 'made', extra: arrives ? expect.anything() : undefined })
  })
})
