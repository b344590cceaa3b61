import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { learnServerTime } from '../server/clock'
import { keptForFamily, store } from '../store'
import { isSince, isSoonAfter, sendOnce } from '.'

interface Ticket {
  id: string
  day: string
}
const broken = { errMsg: 'no connection' }
const byCode = { http: 200, code: 500, message: '该时间段已约满' }
const never = () => new Promise<never>(() => {})

let tickets: Ticket[]
const take = (day: string) => {
  const ticket = { id: `ticket-${tickets.length + 1}`, day }
  tickets.push(ticket)
  return ticket
}
const send = vi.fn<(wish: { day: string }) => Promise<Ticket | undefined>>()
const find = vi.fn<(sent: { day: string }) => Promise<Ticket[]>>()
const forget = vi.fn<(sent: { day: string }) => void>()
/** As a run of the app has it; only the phone's storage joins two of them. */
const start = () => sendOnce({ name: 'ticket', send, find, forget, idOf: ({ id }) => id })

async function ended<Outcome>(course: Promise<Outcome>, seconds = 100) {
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  return course
}

/** The gateway gives up after half a minute, and the server carries the request out so much later. */
const late = (seconds: number) => async (wish: { day: string }) => {
  setTimeout(() => take(wish.day), (30 + seconds) * 1000)
  await new Promise((wake) => setTimeout(wake, 30_000))
  throw { status: 504 }
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  learnServerTime(new Date().toUTCString(), Date.now())
  tickets = []
  forget.mockReset()
  send.mockReset().mockImplementation(async ({ day }) => take(day))
  find.mockReset().mockImplementation(async (sent) => tickets.filter(({ day }) => day === sent.day))
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
})

it.each<[string, Parameters<typeof send.mockImplementation>[0], string]>([
  ['whose reply is lost', ({ day }) => Promise.reject(take(day) && broken), 'made'],
  ['whose reply says nothing', async ({ day }) => void take(day), 'made'],
  ['whose reply never comes', ({ day }) => take(day) && never(), 'made'],
  ['carried out 4 s after the gateway gave up', late(4), 'made'],
  ['carried out 15 s after the gateway gave up', late(15), 'made'],
  ['that never arrived', () => Promise.reject(broken), 'lost'],
  ['that is refused', () => Promise.reject({ status: 0 }), 'refused'],
  ['that only a code refuses', () => Promise.reject(byCode), 'refused'],
  ['that only a code refuses, though it was made', ({ day }) => Promise.reject(take(day) && byCode), 'made'],
])('tells what became of a request %s', async (_, weather, is) => {
  send.mockImplementationOnce(weather)
  const sending = start()
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is })
  expect([send.mock.calls.length, sending.unclear()]).toEqual([1, undefined])
})

it.each([
  ['fails', () => Promise.reject(broken)],
  ['hangs', never],
])(
  'tells the reason of what only a code refuses within 3 s, also when the look for it %s',
  async (_, weather) => {
    send.mockRejectedValueOnce(byCode)
    find.mockImplementationOnce(weather)
    const course = start().submit({ day: 'Monday' })
    expect(await ended(course, 3)).toMatchObject({ is: 'refused', failure: byCode })
  },
)

/** Refused by `code`, and carried out so much later. */
const refusedUntil = (seconds: number) => (wish: { day: string }) => {
  setTimeout(() => take(wish.day), seconds * 1000)
  return Promise.reject(byCode)
}

it('sends nothing else once what only a code refused has arrived, also an earlier one, and drops its draft', async () => {
  send.mockImplementationOnce(refusedUntil(15)).mockRejectedValueOnce(byCode)
  for (const day of ['Monday', 'Friday']) {
    expect(await ended(start().submit({ day }), 5)).toMatchObject({ is: 'refused' })
  }
  await ended(Promise.resolve(), 10)
  expect(await ended(start().submit({ day: 'Friday' }))).toMatchObject({
    is: 'made',
    sent: { day: 'Monday' },
  })
  expect([tickets.length, forget.mock.calls.length]).toEqual([1, 1])
  expect(await ended(start().submit({ day: 'Friday' }))).toMatchObject({
    is: 'made',
    sent: { day: 'Friday' },
  })
})

it.each<[string, Parameters<typeof send.mockImplementation>[0], () => Promise<Ticket[]>]>([
  ['was refused by a code, and the look for it fails', refusedUntil(15), () => Promise.reject(broken)],
  ['was refused by a code, and so is the look for it', refusedUntil(15), () => Promise.reject(byCode)],
  ['got no answer, and the look for it hangs', () => Promise.reject(broken), never],
])('has people decide whether to send another when one %s', async (_, weather, look) => {
  send.mockImplementationOnce(weather)
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }), 25)
  find.mockImplementationOnce(look)
  const another = () => ended(sending.submit({ day: 'Friday' }), 3)
  expect(await another()).toMatchObject({ is: 'untold', sent: { day: 'Monday' } })
  expect(send).toHaveBeenCalledTimes(1)
  find.mockImplementationOnce(look)
  const repeated = sending.submit({ day: 'Friday' }, { isRepeated: true })
  expect(await ended(repeated)).toMatchObject({ is: 'made', sent: { day: 'Friday' } })
})

it('has people decide once a request cannot arrive any more and its list is still refused', async () => {
  send.mockRejectedValueOnce(broken)
  find.mockRejectedValue(byCode)
  const sending = start()
  expect(await ended(sending.submit({ day: 'Monday' }), 15)).toMatchObject({ is: 'unclear' })
  expect(await ended(sending.findOut(), 15)).toMatchObject({ is: 'unclear' })
  expect(await ended(sending.findOut())).toMatchObject({ is: 'untold' })
})

it.each([
  ['fails', () => Promise.reject(broken), ['unclear', 'untold']],
  ['hangs', never, ['untold']],
])(
  'has people decide about what they may repeat while its list %s, also days later',
  async (_, list, are) => {
    send.mockRejectedValueOnce(broken)
    find.mockImplementation(list)
    const sending = sendOnce({ name: 'ticket', send, find, mayBeRepeated: true })
    const outcomes = [await ended(sending.submit({ day: 'Monday' }), 20)]
    if (sending.unclear()) {
      await ended(Promise.resolve(), 3 * 24 * 3600)
      outcomes.push(await ended(sending.findOut(), 20))
    }
    expect(outcomes.map((outcome) => outcome?.is)).toEqual(are)
    expect(await ended(sending.submit({ day: 'Monday' }), 3)).toMatchObject({ is: 'untold' })
    expect(send).toHaveBeenCalledTimes(1)
  },
)

it.each([
  [1, 'untold'],
  [30 * 24, 'made'],
])('asks about what nobody could tell %i hours ago, if at all: %s', async (hours, is) => {
  const at = Date.now() - hours * 3_600_000
  const untold = { day: 'Monday', at, untoldAt: at }
  keptForFamily<object>('ticket').write(untold)
  find.mockRejectedValue(broken)
  const sending = start()
  expect(sending.unclear()).toBeUndefined()
  expect(await ended(sending.submit({ day: 'Friday' }), 3)).toMatchObject({ is })
})

/** It has been sent by a run that has ended, whose server carries it out so much later. */
function restartOn(seconds: number) {
  send.mockImplementationOnce(({ day }) => {
    setTimeout(() => take(day), seconds * 1000)
    return never()
  })
  void start().submit({ day: 'Monday' })
}

it.each([
  [{ status: 500, message: '姓名与身份证号不一致' }, { message: '姓名与身份证号不一致' }],
  [{ message: '操作成功' }, undefined],
  [{ http: 502, message: 'Bad Gateway' }, undefined],
  [{ errMsg: 'an empty reply', message: '请求失败' }, undefined],
])('passes on what a reply has said that was no refusal, once nothing is found: %j', async (reply, words) => {
  send.mockRejectedValueOnce(reply)
  expect(await ended(start().submit({ day: 'Monday' }))).toMatchObject({ is: 'lost', words })
})

it('looks after a restart as long as it would have waited without', async () => {
  restartOn(110)
  await ended(Promise.resolve(), 5)
  expect(await ended(start().findOut(), 140)).toMatchObject({ is: 'made' })
})

it('tells of what a slow server makes after a restart beside the one that people have sent again', async () => {
  const isList = { mayBeRepeated: true, idOf: ({ id }: Ticket) => id }
  restartOn(50)
  await ended(Promise.resolve(), 5)
  const sending = sendOnce({ name: 'ticket', send, find, ...isList })
  expect(await ended(sending.findOut(), 21)).toMatchObject({ is: 'untold' })
  const outcome = await ended(sending.submit({ day: 'Monday' }, { isRepeated: true }), 1)
  expect(outcome).toMatchObject({ is: 'made', made: { id: 'ticket-1' } })
  await ended(Promise.resolve(), 30)
  expect(outcome?.is === 'made' && (await outcome.extra)).toMatchObject({ made: { id: 'ticket-2' } })
})

it('has people decide 20 s after a sending that nobody has seen fail, also while its list is down', async () => {
  restartOn(3600)
  await ended(Promise.resolve(), 5)
  find.mockRejectedValue(broken)
  const sending = sendOnce({ name: 'ticket', send, find, mayBeRepeated: true })
  expect(await ended(sending.findOut(), 5)).toMatchObject({ is: 'unclear' })
  await ended(Promise.resolve(), 10)
  expect(await ended(sending.findOut(), 5)).toMatchObject({ is: 'untold' })
})

it.each([
  ['fails', () => Promise.reject(broken)],
  ['hangs', () => new Promise<never>((_, fail) => setTimeout(fail, 120_000, broken))],
])('has people decide half an hour after a search that has ended while its list %s', async (_, list) => {
  restartOn(3600)
  await ended(Promise.resolve(), 140 + 1650)
  find.mockImplementation(list)
  const sending = start()
  expect(await ended(sending.findOut(), 120)).toMatchObject({ is: 'unclear' })
  await ended(Promise.resolve(), 30)
  expect(await ended(sending.findOut(), 43)).toMatchObject({ is: 'untold', isNews: true })
  expect(await ended(sending.submit({ day: 'Monday' }), 3)).toMatchObject({ is: 'untold' })
  const repeated = sending.submit({ day: 'Monday' }, { isRepeated: true })
  expect(await ended(repeated, 3)).toMatchObject({ is: 'made' })
})

it.each([
  ['the server', { status: 0 }],
  ['only a code', byCode],
])(
  'still looks for one of which nobody could tell, hours after %s has refused the next one',
  async (_, refusal) => {
    send
      .mockImplementationOnce(({ day }) => Promise.reject(take(day) && broken))
      .mockRejectedValueOnce(refusal)
    find.mockRejectedValue(broken)
    const sending = start()
    await ended(sending.submit({ day: 'Monday' }))
    await ended(Promise.resolve(), 2400)
    expect(await ended(sending.findOut())).toMatchObject({ is: 'untold' })
    const another = sending.submit({ day: 'Monday' }, { isRepeated: true })
    expect(await ended(another)).toMatchObject({ is: 'refused' })

    find.mockImplementation(async () => tickets)
    await ended(Promise.resolve(), 3 * 3600)
    expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({
      is: 'made',
      made: { id: 'ticket-1' },
    })
    expect(tickets).toHaveLength(1)
  },
)

it.each([
  ['a visit', {}],
  ['what may be repeated', { mayBeRepeated: true }],
])('looks once more for %s when the phone was put away during the search', async (_, manner) => {
  send.mockImplementationOnce(({ day }) => Promise.reject(take(day) && broken))
  find.mockImplementationOnce(() => {
    // Timers rest, too, while the phone sleeps.
    vi.setSystemTime(Date.now() + 40 * 60_000)
    return Promise.reject(broken)
  })
  // Its line is back only after a few seconds.
  for (const _ of [1, 2]) find.mockRejectedValueOnce(broken)
  const sending = sendOnce({ name: 'ticket', send, find, ...manner })
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is: 'made' })
})

it('has nobody decide because one look has failed long after the sending', async () => {
  restartOn(3600)
  await ended(Promise.resolve(), 2400)
  take('Monday')
  find.mockRejectedValueOnce(broken)
  expect(await ended(start().findOut(), 3)).toMatchObject({ is: 'made' })
})

it('does not take the time of a phone that no reply has corrected for that half hour', async () => {
  restartOn(3600)
  vi.setSystemTime(Date.now() + 3_600_000)
  vi.resetModules()
  const anew = await import('.')
  Object.assign((await import('../store')).store, { familyinfo: store.familyinfo })
  find.mockRejectedValue(broken)
  const sending = anew.sendOnce({ name: 'ticket', send, find })
  expect(await ended(sending.findOut(), 3)).toMatchObject({ is: 'unclear' })
})

it('judges no time after a restart before a reply has corrected the clock', async () => {
  restartOn(50)
  await ended(Promise.resolve(), 5)
  // The phone is half an hour ahead, and has forgotten it.
  const now = Date.now()
  learnServerTime(new Date(now + 1_800_000).toUTCString(), now)
  find.mockImplementation(async () => {
    learnServerTime(new Date().toUTCString(), Date.now())
    return tickets
  })
  expect(await ended(start().findOut(), 140)).toMatchObject({ is: 'made' })
})

it('sends nothing else while nobody can tell, also after a restart, and only its own family hears of it', async () => {
  send.mockImplementationOnce(({ day }) => Promise.reject(take(day) && broken))
  find.mockRejectedValueOnce(broken).mockRejectedValueOnce(broken)
  expect(await ended(start().submit({ day: 'Monday' }))).toMatchObject({ is: 'unclear' })
  expect(await ended(start().submit({ day: 'Friday' }))).toMatchObject({ is: 'unclear' })

  store.familyinfo = { id: 'family-2' }
  expect([start().unclear(), await start().findOut()]).toEqual([undefined, undefined])

  store.familyinfo = { id: 'family-1' }
  expect(await ended(start().submit({ day: 'Friday' }))).toMatchObject({
    is: 'made',
    sent: { day: 'Monday' },
  })
  expect(tickets).toHaveLength(1)
  expect(forget.mock.calls).toMatchObject([[{ day: 'Monday' }, tickets[0]]])
})

it('keeps an outcome for its family when another one has signed in meanwhile', async () => {
  send.mockImplementationOnce(late(4))
  const course = start().submit({ day: 'Monday' })
  store.familyinfo = { id: 'family-2' }
  expect(await ended(course)).toBeUndefined()
  expect(find).not.toHaveBeenCalled()
  store.familyinfo = { id: 'family-1' }
  expect(await ended(start().findOut())).toMatchObject({ is: 'made' })
})

it('never takes a request for lost that is still on its way', async () => {
  send.mockImplementationOnce(never)
  const sending = start()
  void sending.submit({ day: 'Monday' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is: 'unclear' })
  expect(send).toHaveBeenCalledTimes(1)
})

it.each([
  ['made', late(8)],
  ['lost', late(3600)],
])('is news to only one of two searches that a request is %s', async (is, weather) => {
  send.mockImplementationOnce(weather)
  const sending = start()
  const first = sending.submit({ day: 'Monday' })
  await vi.advanceTimersByTimeAsync(31_000)
  const both = await ended(Promise.all([first, sending.findOut()]))
  expect(both).toEqual(
    expect.arrayContaining([true, false].map((isNews) => expect.objectContaining({ is, isNews }))),
  )
})

it('sends nothing for somebody who has stopped waiting for the search before it', async () => {
  send.mockRejectedValueOnce(broken)
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }))
  await ended(sending.submit({ day: 'Monday' }, { isWanted: () => false }))
  expect(tickets).toEqual([])
})

it.each([
  ['the same wish', 'Monday'],
  ['another wish', 'Friday'],
])('finds the extra record when a lost request arrives after %s was sent', async (_, day) => {
  send.mockImplementationOnce(late(35))
  const sending = start()
  expect(await ended(sending.submit({ day: 'Monday' }), 55)).toMatchObject({ is: 'lost' })
  // Behind the look before the sending, the line fails once more.
  find.mockResolvedValueOnce([]).mockRejectedValueOnce(broken)
  const outcome = await ended(sending.submit({ day }))
  expect(outcome).toMatchObject({ is: 'made', made: { id: 'ticket-1', day } })
  expect(outcome?.is === 'made' && (await outcome.extra)).toMatchObject({
    made: { id: 'ticket-2' },
    sent: { day: 'Monday' },
  })
})

it('takes the later one of two records for the extra one when the answer has named none', async () => {
  find.mockImplementation(async () => [...tickets].reverse())
  send.mockImplementationOnce(late(35)).mockImplementationOnce(async ({ day }) => take(day) && ({} as Ticket))
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }), 55)
  const outcome = await ended(sending.submit({ day: 'Friday' }))
  expect(outcome?.is === 'made' && (await outcome.extra)).toMatchObject({ made: { day: 'Monday' } })
})

it('takes the only record of a wish that is sent again later for no extra one', async () => {
  send.mockRejectedValueOnce(broken)
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }))
  const another = await ended(sending.submit({ day: 'Friday' }), 1)
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({
    is: 'made',
    made: { day: 'Monday' },
  })
  expect(another?.is === 'made' && (await another.extra)).toBeUndefined()
})

it('finds the extra record when a late one was taken for that of the second sending, which hung', async () => {
  send.mockImplementationOnce(refusedUntil(15)).mockImplementationOnce(({ day }) => {
    setTimeout(take, 50_000, day)
    return never()
  })
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }), 5)
  const outcome = await ended(sending.submit({ day: 'Monday' }), 25)
  expect(outcome).toMatchObject({ is: 'made', made: { id: 'ticket-1' } })
  await ended(Promise.resolve(), 60)
  expect(outcome?.is === 'made' && (await outcome.extra)).toMatchObject({ made: { id: 'ticket-2' } })
})

it('sends nothing beside what another window has sent while an earlier one was looked for', async () => {
  send.mockRejectedValueOnce(broken)
  await ended(start().submit({ day: 'Monday' }))
  find.mockImplementationOnce(() => new Promise((found) => setTimeout(found, 2000, [])))
  const held = start().submit({ day: 'Friday' })
  send.mockImplementationOnce(({ day }) => take(day) && never())
  void start().submit({ day: 'Sunday' })
  expect(await ended(held, 2)).toMatchObject({ is: 'made', sent: { day: 'Sunday' } })
  expect(tickets).toHaveLength(1)
})

it('still looks for what was sent after one that has turned up', async () => {
  send.mockRejectedValueOnce(broken).mockImplementationOnce((wish) => {
    take('Monday')
    return refusedUntil(15)(wish)
  })
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }))
  for (const [next, turnedUp] of [
    ['Friday', 'Monday'],
    ['Sunday', 'Friday'],
  ] as const) {
    const outcome = await ended(sending.submit({ day: next }), 15)
    expect(outcome).toMatchObject({ is: 'made', sent: { day: turnedUp } })
  }
  expect(tickets).toHaveLength(2)
})

it('does not call it a refusal when the repeated sending fails on the first one', async () => {
  send.mockRejectedValueOnce(broken)
  send.mockImplementationOnce(({ day }) => Promise.reject(take(day) && { status: 0, message: '次数已用完' }))
  const sending = start()
  await ended(sending.submit({ day: 'Monday' }))
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is: 'made' })
})

it('does not take a later record for one that was lost long ago', async () => {
  send.mockRejectedValueOnce(broken)
  await ended(start().submit({ day: 'Monday' }), 3600)
  take('Monday')
  expect(await ended(start().submit({ day: 'Friday' }))).toMatchObject({ made: { day: 'Friday' } })
})

it.each<[string, Parameters<typeof send.mockImplementation>[0], string]>([
  ['is lost', () => Promise.reject(broken), 'lost'],
  ['has its reply lost', ({ day }) => Promise.reject(take(day) && broken), 'made'],
])('a wish that rightly recurs and %s is not taken for the one before', async (_, second, is) => {
  const sending = sendOnce({ name: 'ticket', send, find, mayRecur: true })
  // Its record may name no more than a minute.
  await ended(sending.submit({ day: 'Monday' }), 110)
  send.mockImplementationOnce(second)
  expect((await ended(sending.submit({ day: 'Monday' })))?.is).toBe(is)
})

it.each([
  ['is refused, as it may be when empty', () => Promise.reject({ status: 0, message: '暂无数据' })],
  ['is down', () => Promise.reject(broken)],
  ['hangs', () => new Promise<never>(() => {})],
])('sends a wish that may recur while its list %s', async (_, list) => {
  const sending = sendOnce({ name: 'ticket', send, find, mayRecur: true })
  find.mockImplementationOnce(list).mockImplementationOnce(list)
  expect(await ended(sending.submit({ day: 'Monday' }), 4)).toMatchObject({ is: 'made' })
})

function failToList(times: number) {
  for (let count = 0; count < times; count++) find.mockRejectedValueOnce(broken)
}

it.each([
  ['a wish that was made before', 'was down', 2, 'untold'],
  ['a wish that was made before', 'had failed once', 1, 'lost'],
  ["a relative's equal wish", 'had failed once', 1, 'lost'],
])('does not take the record of %s for a lost one whose list %s', async (whose, _, failures, is) => {
  const sending = sendOnce({ name: 'ticket', send, find, mayRecur: true })
  if (whose.startsWith('a relative')) take('Monday')
  else await ended(sending.submit({ day: 'Monday' }), 1)
  failToList(failures)
  send.mockRejectedValueOnce(broken)
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is })
})

it('finds a first wish whose reply is lost, although its list was down right before it', async () => {
  const sending = sendOnce({ name: 'ticket', send, find, mayRecur: true })
  failToList(2)
  send.mockImplementationOnce(({ day }) => Promise.reject(take(day) && broken))
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject({ is: 'made' })
})

it.each([
  ['', 'lost'],
  [', also when its list is down', 'untold'],
])(
  'a record that was made right before the app was killed is not taken for the next one%s',
  async (_, is) => {
    const startAnew = () => sendOnce({ name: 'ticket', send, find, mayRecur: true })
    await startAnew().submit({ day: 'Monday' })
    const afterwards = startAnew()
    // The phone's clock is slow, as the first reply tells.
    learnServerTime(new Date(Date.now() + 300_000).toUTCString(), Date.now())
    if (is === 'untold') failToList(2)
    send.mockRejectedValueOnce(broken)
    expect(await ended(afterwards.submit({ day: 'Monday' }))).toMatchObject({ is })
  },
)

it.each([
  [broken, { is: 'unclear', failure: broken }],
  [byCode, { is: 'refused', failure: byCode }],
  [undefined, { is: 'unclear' }],
])('sends nothing when it cannot note what to compare with afterwards, after %j', async (failure, told) => {
  const sending = sendOnce({ name: 'ticket', send, find, noteBefore: () => Promise.reject(failure) })
  expect(await ended(sending.submit({ day: 'Monday' }))).toMatchObject(told)
  expect([send.mock.calls.length, sending.unclear()]).toEqual([0, undefined])
})

it('notes while people read what they confirm, once, and anew when that has failed', async () => {
  const noteBefore = vi.fn(async () => ({ seen: tickets.length }))
  const sending = sendOnce({ name: 'ticket', send, find, noteBefore })
  const counts: number[] = []
  for (const day of ['Monday', 'Friday']) {
    if (day === 'Friday') noteBefore.mockRejectedValueOnce(broken)
    sending.prepare({ day })
    await sending.submit({ day })
    counts.push(noteBefore.mock.calls.length)
  }
  await sending.submit({ day: 'Friday' })
  expect([...counts, noteBefore.mock.calls.length]).toEqual([1, 3, 4])
})

it.each([
  ['2026-12-29 10:44:21', true],
  ['2026-12-29 10:44:19', false],
  ['2026-12-29 10:44', true],
  ['2026年12月29日 10:44', true],
  ['2026年12月29日 10:43', false],
  ['1798512285000', true],
])('a record of %s may have been made by a request of 10:44:50: %s', (time, may) => {
  expect(isSince({ at: Date.UTC(2026, 11, 29, 2, 44, 50) }, time)).toBe(may)
})

it.each([
  ['2026-12-29 10:47:50', true],
  ['2026-12-29 10:47:51', false],
  ['2026-12-29 10:47', true],
  ['2026-12-29 10:48', false],
])('a record of %s is soon enough after a request of 10:44:50 to be its own: %s', (time, may) => {
  expect(isSoonAfter({ at: Date.UTC(2026, 11, 29, 2, 44, 50) }, time)).toBe(may)
})
