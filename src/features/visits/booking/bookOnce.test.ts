/*
 * Checks that `bookOnce` does not book the same wish twice when replies are refused, lost or late.
 * `start` builds a booking from two functions, one that lists similar visits and one that sends
 * the wish, and `ended` moves the fake clock on before it hands over the outcome. Most tests
 * submit a wish, let something go wrong, and submit it again to see whether it is sent, held back
 * as "untold", or recognised in the list.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { learnServerTime } from '@/core/server/clock'
import { store } from '@/core/store'
import { bookOnce } from './bookOnce'

beforeEach(() => {
  vi.useFakeTimers()
  // Bookings are remembered beyond one instance, so what a test leaves behind must not be found by
  // the next.
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
})
afterEach(() => void vi.useRealTimers())

interface Visit {
  id: string
  isOver?: boolean
}
const broken = { errMsg: 'no connection' }
/**
 * As the answer of a list, this one counts as knowledge that there is nothing: a booking lost
 * after it is "lost", whereas after `byCode` it is "untold".
 */
const refusal = { status: 0, message: '暂无数据' }
const byCode = { http: 200, code: 500, message: '系统维护中' }
const yes = async () => ({ id: 'new' })
const lost = () => Promise.reject(broken)

/**
 * Stands for a request that hangs: it neither answers nor fails.
 */
const never = () => new Promise<never>(() => {})

/**
 * The name is the same each time, so a second `start` within a test plays the app after a restart
 * and knows of the first one's booking.
 */
const start = (alike: () => Promise<Visit[]>, send: () => Promise<Visit>, mayBeAnother = false) =>
  bookOnce<{ time: string; person?: string }, Visit>({
    name: 'visit',
    send,
    alike,
    idOf: ({ id }) => id,
    isOver: ({ isOver = false }) => isOver,
    mayBeAnother: () => mayBeAnother,
    // Wishes without a person all belong to the same one, so they count as repetitions of each
    // other.
    personOf: ({ person = '李明' }) => person,
  })
/**
 * The course is already under way when it is passed in. Its timers run first, since awaiting it
 * before the clock moves would wait for ever; `seconds` is thus also the limit within which it has
 * to end.
 */
async function ended<Outcome>(course: Promise<Outcome>, seconds = 60) {
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  return course
}
const wish = { time: '2025-03-07 14:00' }

it.each([
  ['is refused', refusal, yes, 'made'],
  ['is refused, and the booking is lost', refusal, lost, 'lost'],
  ['is refused by its code alone', byCode, yes, 'made'],
  ['is refused by its code alone, and the booking is lost', byCode, lost, 'untold'],
  ['does not arrive', broken, yes, 'made'],
])('knows what became of a booking before which the list %s', async (_, failure, send, is) => {
  const sending = start(() => Promise.reject(failure), send)
  expect(await ended(sending.submit(wish))).toMatchObject({ is })
  expect(sending.unclear()).toBeUndefined()
})

it.each([
  ['got no answer', lost, 'untold'],
  ['was refused by its code', () => Promise.reject(byCode), 'refused'],
])(
  'asks before a booking that %s goes out again when its list has named an old one, and then refuses',
  async (_, first, is) => {
    // The list answers once, before the first booking, and refuses from then on, so nothing can
    // confirm what became of that booking.
    const list = vi.fn<() => Promise<Visit[]>>(() => Promise.reject(refusal))
    list.mockResolvedValueOnce([{ id: 'old' }])
    const send = vi.fn(yes).mockImplementationOnce(first)
    const sending = start(list, send)
    expect(await ended(sending.submit(wish))).toMatchObject({ is })
    expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold', isNews: false })
    // The second submission ended with a question to people and sent nothing.
    expect(send).toHaveBeenCalledTimes(1)
  },
)

it('sends another beside one of which no list tells only when people want it', async () => {
  const send = vi.fn(yes).mockImplementationOnce(lost)
  const sending = start(() => Promise.reject(byCode), send)
  await ended(sending.submit(wish))
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold', sent: wish, isNews: false })
  expect(send).toHaveBeenCalledTimes(1)
  // `isRepeated` carries people's consent, and only with it does the same wish go out a second
  // time.
  expect(await ended(sending.submit(wish, { isRepeated: true }))).toMatchObject({ is: 'made' })
})

it('asks only about a booking for the same person', async () => {
  // The two refusals are used up by the first two people, so the third booking succeeds if it is
  // sent at all.
  const send = vi.fn(yes).mockRejectedValueOnce(byCode).mockRejectedValueOnce(byCode)
  const sending = start(() => Promise.reject(byCode), send)
  const another = { ...wish, person: '李强' }
  for (const one of [wish, another]) expect(await ended(sending.submit(one))).toMatchObject({ is: 'refused' })
  // The booking for the first person is still remembered after one for somebody else, and `sent`
  // names the right wish.
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold', sent: wish })
  expect(await ended(sending.submit({ ...wish, person: '陈涛' }))).toMatchObject({ is: 'made' })
})

it('asks for a day about a booking of which no list tells', async () => {
  // Both times come from the fake clock, so the server and the phone agree about when the day is
  // over.
  learnServerTime(new Date().toUTCString(), Date.now())
  const sending = start(() => Promise.reject(byCode), vi.fn(yes).mockImplementationOnce(lost))
  await ended(sending.submit(wish))
  // With the minute that `ended` adds, the second submission comes 23 h 1 min after the first,
  // still within the day.
  vi.advanceTimersByTime(23 * 3_600_000)
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold' })
  // Now 24 h 2 min have passed since the first submission, and the wish goes out without a
  // question.
  vi.advanceTimersByTime(3_600_000)
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'made' })
})

it('finds it once the list can be read again, and takes no cancelled one for it', async () => {
  const list = vi.fn<() => Promise<Visit[]>>(() => Promise.reject(byCode))
  const sending = start(list, lost)
  await ended(sending.submit(wish))
  // The cancelled visit stands first, so taking simply the first entry would give the wrong id.
  list.mockResolvedValue([{ id: 'cancelled', isOver: true }, { id: 'new' }])
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'made', made: { id: 'new' } })
})

it('books 3 s after the tap while the list hangs, also when it was asked as people began to confirm', async () => {
  const sending = start(never, yes)
  // The list is asked here and hangs; the submission must still end within its own 3 s.
  sending.prepare(wish)
  expect(await ended(sending.submit(wish), 3)).toMatchObject({ is: 'made' })
})

it('books again 3 s after the tap while the list hangs', async () => {
  const sending = start(never, vi.fn(yes).mockRejectedValueOnce(byCode))
  expect(await ended(sending.submit(wish), 6)).toMatchObject({ is: 'refused' })
  expect(await ended(sending.submit(wish), 3)).toMatchObject({ is: 'untold' })
  const begun = Date.now()
  // The time is taken the moment the submission ends, because `ended` moves the clock on by 60 s
  // whatever happens.
  const repeated = sending.submit(wish, { isRepeated: true }).then(() => Date.now() - begun)
  expect(await ended(repeated)).toBe(3000)
})

/**
 * Each argument is a rejection, used up in order; after them the list always names one old visit.
 */
const lists = (...answers: (object | Visit[])[]) => {
  const list = vi.fn<() => Promise<Visit[]>>(async () => [{ id: 'old' }])
  for (const one of answers) list.mockImplementationOnce(async () => Promise.reject(one))
  return list
}

it('takes no record for proof that may be an older one, once the booking was refused by its code', async () => {
  const send = vi.fn(yes).mockRejectedValueOnce(byCode)
  // The list fails before the booking, so when "old" turns up later, nobody can say whether it was
  // there already.
  const sending = start(lists(broken), send)
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'refused', failure: byCode })
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold' })
  expect(send).toHaveBeenCalledTimes(1)
})

it.each([
  [false, 'made'],
  [true, 'untold'],
])(
  'knows whether a record alike is enough when no answer comes (may be another: %s)',
  async (mayBeAnother, is) => {
    // No list came before the booking, and none of its own answer either. The record found
    // afterwards is accepted as the booking only if it cannot be another one.
    expect(await ended(start(lists(broken), lost, mayBeAnother).submit(wish))).toMatchObject({ is })
  },
)

it('is held up for 20 s by a booking that a restart has cut off, and then asks people first', async () => {
  const list = async () => []
  // This booking never gets an answer, and the instance made below takes its place as after a
  // restart.
  void start(list, never).submit(wish)
  await vi.advanceTimersByTimeAsync(5000)
  const sending = start(list, yes)
  expect(await ended(sending.findOut(), 20)).toMatchObject({ is: 'untold', isNews: true })
  // Ends without the clock moving: the matter was told by `findOut`, so it is no longer news, but
  // people still have to agree.
  expect(await ended(sending.submit(wish), 0)).toMatchObject({ is: 'untold', isNews: false })
  expect(await ended(sending.submit(wish, { isRepeated: true }))).toMatchObject({ is: 'made' })
})

it.each([false, true])(
  'tells of a refused booking that is made after all beside the next one, also when no list came before it (may be another: %s)',
  async (mayBeAnother) => {
    const made: Visit[] = []
    // A copy is handed out, so a list that was read earlier does not change when a booking is
    // added later.
    const list = vi.fn(async () => [...made]).mockRejectedValueOnce(broken)
    const book = async (id: string) => {
      // The newest visit goes first, as the late one will.
      made.unshift({ id })
      return { id }
    }
    const send = vi
      .fn(() => book('second'))
      .mockImplementationOnce(() => {
        // The server refuses at once but makes the booking 15 s later, when the second one has
        // long been sent.
        setTimeout(() => book('first'), 15_000)
        return Promise.reject(byCode)
      })
    const sending = start(list, send, mayBeAnother)
    expect(await ended(sending.submit(wish), 3)).toMatchObject({ is: 'refused' })
    const outcome = await ended(sending.submit(wish), 3)
    expect(outcome).toMatchObject({ is: 'made', made: { id: 'second' } })
    // About 6 s have passed so far; 20 more reach beyond the late booking at 15 s.
    await vi.advanceTimersByTimeAsync(20_000)
    // `extra` is a promise of its own, so the second booking is reported without waiting for news
    // of the first.
    expect(outcome?.is === 'made' && (await outcome.extra)).toMatchObject({ made: { id: 'first' } })
  },
)
