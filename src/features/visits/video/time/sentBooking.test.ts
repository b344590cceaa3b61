/*
 * Tests what becomes of a sent booking when its reply is clear, refuses or gets lost. The first
 * table checks how a prison booking is recognised among records. The rest plays the server in
 * memory: `carryOut` stores a booking, `reply` decides what the sender hears, and `terse.find`
 * serves what is stored by status. Before each of these tests the records, the local storage and
 * the clock are set anew.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { AppointmentRecord } from '@/core/server'
import { store } from '@/core/store'
import { kinds } from '../records/kinds'
import type { BookingWish, RecordKind } from '../records/recordKind'
import { bookingSending } from './sentBooking'

const visit = { syoufk: 'jy-qingshan', perinfoname: '李明', appointdate: '2025-03-07 14:00' }
const wish = { ...visit, percode: '1', note: '', creuser: 'family-1', family: [], followman: [] }

it.each([
  ['the same time', {}, true],
  ['another time', { appointdate: '2025-03-07 14:30:00' }, false],
  ['no time', { appointdate: undefined }, false],
  ['somebody else', { perinfoname: '陈涛' }, false],
  ['another unit', { syoufk: 'jy-linjiang' }, false],
  ['a unit that is not named', { syoufk: undefined }, true],
])('an unanswered booking at a prison is looked for among its records: one of %s', (_, own, expected) => {
  // `own` comes last, so an explicit undefined takes a field away. The record's time has seconds
  // and the wish's has none, yet both must count as the same start.
  const booking = { ...visit, id: '1', appointdate: '2025-03-07 14:00:00', status: 'W', ...own }
  expect(kinds.prison.isRecordOf(wish, booking as AppointmentRecord)).toBe(expected)
})

describe('a flow whose reply is only a status, and whose records name neither unit nor moment', () => {
  let records: Partial<AppointmentRecord>[]
  const reply = vi.fn<(wish: BookingWish) => Promise<{ status: number }>>()

  async function carryOut({ perinfoname, appointdate }: BookingWish) {
    // The newest goes first, so `records[0]` is the one just made, while the ids count up from
    // visit-1.
    records.unshift({ id: `visit-${records.length + 1}`, perinfoname, appointdate, status: 'W' })
    return { status: 2 }
  }

  const terse: RecordKind = {
    ...kinds.detention,
    async book(wish) {
      const answer = await reply(wish)
      // A refusal throws a reply with status 0. A lost answer rejects with `{}` instead, and the
      // tests expect the two to end differently.
      if (answer.status === 0) throw answer
      return {}
    },
    find: async (wanted) => ({
      rows: records.filter(({ status }) => status === wanted) as AppointmentRecord[],
      pageCount: 1,
    }),
  }

  async function book(appointdate = visit.appointdate, family: BookingWish['family'] = []) {
    const course = bookingSending(terse).submit({ ...wish, appointdate, family })
    // The clock has to move before the course is awaited: timers are faked here, and one that the
    // course waits for would otherwise never fire.
    await vi.advanceTimersByTimeAsync(60_000)
    const outcome = await course
    // `extra` is a promise of its own; it is awaited here so that the matchers see the booking or
    // undefined.
    return outcome?.is === 'made' ? { ...outcome, extra: await outcome.extra } : outcome
  }

  beforeEach(() => {
    vi.useFakeTimers({ now: Date.parse('2025-03-07T08:00+08:00') })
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
    ['lost', 'W', async () => Promise.reject({}), { is: 'lost' }],
    ['lost', 'Q', async () => Promise.reject({}), { is: 'lost' }],
    [
      'unanswered',
      'W',
      (wish: BookingWish) => carryOut(wish).then(() => Promise.reject({})),
      { made: { id: 'visit-2' } },
    ],
  ])('is %s, with one of the same time in the state %s before it', async (_, status, answer, outcome) => {
    // This one stands among the records before the sending, so it must not pass for the new one: a
    // lost booking stays lost, and one that did arrive is found as visit-2.
    await carryOut(wish)
    records[0]!.status = status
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
    // The first wish arrives eight seconds into the second sending, within the minute that `book`
    // lets pass, and should then be reported as the extra one.
    if (arrives) setTimeout(() => carryOut(wish), 8000)
    expect(await book(time)).toMatchObject({ is: 'made', extra: arrives ? expect.anything() : undefined })
  })

  it.each([
    ['Q', 2],
    ['N', 2],
    ['W', 1],
  ])('wished again after it has arrived late and is now %s, makes %d in all', async (status, count) => {
    reply.mockRejectedValueOnce({})
    expect(await book()).toMatchObject({ is: 'lost' })
    await carryOut(wish)
    records[0]!.status = status
    // A late arrival that still waits is taken for the wished booking, so the count stays at 1.
    // One that is cancelled or refused no longer holds its time, so a second is made.
    expect(await book()).toMatchObject({ is: 'made' })
    expect(records).toHaveLength(count)
  })

  it.each([
    ['the same relative', '王秀兰', 'made'],
    ['another relative', '周婷', 'untold'],
  ])(
    'takes an older one with %s for an unanswered one, unless it is another: no list came before it',
    async (_, name, is) => {
      await carryOut(wish)
      records[0]!.familyinfoList = [{ name: '王秀兰' }]
      // The first search fails, so nothing tells which records are older than the sending. The
      // relatives then decide: the same name is taken for the booking, another name leaves it
      // untold.
      const find = vi.spyOn(terse, 'find').mockRejectedValueOnce({})
      reply.mockRejectedValueOnce({})
      expect(await book(visit.appointdate, [{ name }])).toMatchObject({ is })
      find.mockRestore()
    },
  )

  it.each([
    ['before', 0, 'WYNQ'],
    ['after', 7, 'WYNQO'],
  ])('is looked for %s its time among those that it can be', async (_, hours, expected) => {
    // The clock starts at 08:00 and the visit is at 14:00. Seven hours on it is 15:00, when a
    // booking may have expired, so 'O' joins the states searched.
    vi.setSystemTime(Date.now() + hours * 3_600_000)
    const find = vi.spyOn(terse, 'find')
    await book()
    // Each search adds the letter of its status, so the text shows both which states were asked
    // for and in what order.
    expect(find.mock.calls.map(([status]) => status).join('')).toBe(expected)
    find.mockRestore()
  })
})
