/*
 * Checks what `meetingOnce` concludes when the answer to a booking is lost: made, lost, untold or
 * unclear. An array stands for the server's meetings, and flags make its lists fail in different
 * ways. Each test starts a run of the app, submits or calls `findOut`, and lets fake time pass
 * until the outcome is there.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { meetingOnce } from './meetingOnce'

interface Wish {
  unit: string
  day: string
}
const broken = { errMsg: 'no connection' }

let listed: (Wish & { id: string; status: string; reservationdate?: string; famsyouname?: string })[]
let areDown: string[]
let refusesEmpty: boolean
let isHeldListDown: boolean
function take(wish: Wish, status = '未审批') {
  // Ids count up from '1', so an expected id of '1' means the first meeting that was taken.
  const meeting = { ...wish, id: `${listed.length + 1}`, status }
  listed.push(meeting)
  return meeting
}
const send = vi.fn(async (wish: Wish) => take(wish))
const recordOf = ({ day }: Wish) => ({
  pername: '李明',
  famsyouname: '天河区司法局',
  reservationdate: `${day} 14:00`,
})
/** As a run of the app has it. */
const start = () =>
  meetingOnce({
    name: 'meeting',
    send,
    recordOf,
    async list(state, { unit }) {
      // A unit that is down fails for every state, while `isHeldListDown` fails just the list of
      // meetings that have taken place.
      if (areDown.includes(unit) || (isHeldListDown && state === '已会见')) throw broken
      const rows = listed.filter((one) => one.unit === unit && one.status === state)
      if (refusesEmpty && !rows.length) throw { status: 0, message: '暂无记录' }
      return rows.map((one) => ({ ...recordOf(one), ...one }))
    },
    idOf: ({ id }) => id,
  })

interface Later {
  status?: string
  isDown?: boolean
  refusesEmpty?: boolean
  isSecond?: boolean
}

async function ended<Outcome>(course: Promise<Outcome>) {
  // The course must be under way already: its timers fire while the fake minute passes, and
  // without that the await could hang.
  await vi.advanceTimersByTimeAsync(60_000)
  return course
}

const wish = { unit: 'qingshan', day: '2025-03-07' }
const elsewhere = { ...wish, unit: 'linjiang' }

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  listed = []
  areDown = []
  refusesEmpty = false
  isHeldListDown = false
  send.mockClear()
  // Vitest runs a function returned from `beforeEach` as the cleanup after each test.
  return () => vi.useRealTimers()
})

it('holds up no other unit while one does not answer, and finds out about that one later', async () => {
  send.mockImplementationOnce(async (sent) => {
    take(sent)
    // The meeting is taken before the unit goes down, so it exists although neither the answer nor
    // a list can tell.
    areDown = [sent.unit]
    throw broken
  })
  expect(await ended(start()(wish.unit).submit(wish))).toMatchObject({ is: 'unclear' })
  expect(await ended(start()(elsewhere.unit).submit(elsewhere))).toMatchObject({ is: 'made' })
  areDown = []
  expect(await ended(start()(wish.unit).submit(wish))).toMatchObject({ is: 'made', made: { id: '1' } })
  // Two and not three: the repeated wish was answered with meeting '1' instead of being booked
  // again.
  expect(listed).toHaveLength(2)
})

it('tells of a meeting that the unit has refused, which keeps nobody from asking for that time again', async () => {
  const sending = start()(wish.unit)
  // `take` returns an object, so the expression stores the refused meeting and then rejects with
  // `broken`.
  send.mockImplementationOnce((sent) => Promise.reject(take(sent, '未通过') && broken))
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'made', made: { status: '未通过' } })

  send.mockRejectedValueOnce(broken)
  // The refused meeting from before is still listed but must not pass for this request, which
  // stored nothing.
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'lost' })
  take(wish, '未通过')
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'made', made: { status: '未审批' } })
})

it('finds a meeting also where a unit refuses the lists that are empty', async () => {
  refusesEmpty = true
  send.mockImplementationOnce((sent) => Promise.reject(take(sent) && broken))
  expect(await ended(start()(wish.unit).submit(wish))).toMatchObject({ is: 'made', made: { id: '1' } })
})

it.each([
  ['in full', {}, { is: 'made', made: { id: '1' } }],
  ['with its day alone', { reservationdate: '2025-03-07' }, { is: 'untold' }],
  ['at a place of another name', { famsyouname: '广州市天河区司法局' }, { is: 'untold' }],
  ['on another day', { reservationdate: '2025-03-08 00:00:00' }, { is: 'lost' }],
])(
  'takes a meeting that may be an earlier one for the lost one only when it is listed %s',
  async (_, own, outcome) => {
    // With the lists down before sending, nobody knows which meetings were there already. One that
    // turns up afterwards may be older, so it has to match in day, time and place to count as
    // made.
    areDown = [wish.unit]
    send.mockImplementationOnce(async (sent) => {
      Object.assign(take(sent), own)
      areDown = []
      throw broken
    })
    expect(await ended(start()(wish.unit).submit(wish))).toMatchObject(outcome)
  },
)

it.each([
  ['it has taken place', { status: '已会见' }, 'made'],
  ['it has taken place at a unit that refuses empty lists', { status: '已会见', refusesEmpty: true }, 'made'],
  [
    'it is still called approved, and the list of past ones is down',
    { status: '审批通过', isDown: true },
    'made',
  ],
  ['it has taken place after an equal one was refused', { status: '已会见', isSecond: true }, 'made'],
  ['no list has it', {}, 'lost'],
  ['no list has it, and the one of past ones is down', { isDown: true }, 'untold'],
])(
  'people who come back days after the app was ended during a booking hear what is known: %s',
  async (_, { status, isDown = false, isSecond = false, ...unit }: Later, is) => {
    vi.setSystemTime('2025-03-05T10:00+08:00')
    if (isSecond) take(wish, '未通过')
    // A promise that never settles stands for an app that was ended while it waited.
    send.mockReturnValueOnce(new Promise(() => {}))
    void start()(wish.unit).submit(wish)
    await vi.advanceTimersByTimeAsync(5000)
    if (status) take(wish, status)
    // Set only now, so that the first run still met lists that answer when empty.
    refusesEmpty = unit.refusesEmpty ?? false
    isHeldListDown = isDown
    vi.setSystemTime('2025-03-09T10:00+08:00')
    // `findOut` is given no wish, so the new run depends on what the first one left behind. By now
    // the meeting's time, 14:00 on 7 March, is over, and it may have moved to the past ones.
    expect(await ended(start()(wish.unit).findOut())).toMatchObject({ is })
  },
)

it('looks for no meeting among the past ones before its time', async () => {
  // Four hours before the meeting at 14:00. The broken list of past ones must not matter yet, so
  // the outcome is 'lost' and not 'untold'.
  vi.setSystemTime('2025-03-07T10:00+08:00')
  isHeldListDown = true
  send.mockRejectedValueOnce(broken)
  expect(await ended(start()(wish.unit).submit(wish))).toMatchObject({ is: 'lost' })
})
