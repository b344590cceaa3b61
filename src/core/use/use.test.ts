import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { allRows, type ListPage, latestOnly, useAction, useCountdown, usePagedList, useRecord } from '.'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => void vi.useRealTimers())

/** A server whose replies come when the test says so. */
function slow<Reply>() {
  const open: { resolve: (reply: Reply) => void; reject: (failure: Error) => void }[] = []
  const ask = vi.fn((_?: unknown) => new Promise<Reply>((resolve, reject) => open.push({ resolve, reject })))
  return { ask, open }
}
const settled = () => vi.advanceTimersByTimeAsync(0)

it('runs an action once however often it is tapped, and again after it has failed', async () => {
  const { ask, open } = slow<string>()
  const { run, busy } = useAction(ask)
  const first = run()
  await run()
  expect([ask.mock.calls.length, busy.value]).toEqual([1, true])
  open[0]!.reject(new Error('offline'))
  await expect(first).rejects.toThrow('offline')
  expect(busy.value).toBe(false)
  void run()
  expect(ask).toHaveBeenCalledTimes(2)
})

it('answers only the newest call, and ends the others without waiting for their replies', async () => {
  const { ask, open } = slow<string>()
  const shown: string[] = []
  const search = latestOnly(ask, (reply) => shown.push(reply))
  const [first, second, third] = ['广', '广州', '广州市'].map((text) => search(text))
  await Promise.all([first, second])
  open[1]!.reject(new Error('offline'))
  open[2]!.resolve('new')
  open[0]!.resolve('old')
  await third
  await settled()
  expect(shown).toEqual(['new'])
})

it('says why a record failed, asks the same again, and keeps what is shown through a later failure', async () => {
  const { ask, open } = slow<string>()
  const { record, state, failure, load, retry } = useRecord(ask)
  void load('bill-1')
  open[0]!.reject({ message: '系统维护中' } as Error)
  await settled()
  expect([state.value, failure.value]).toEqual(['failed', '系统维护中'])
  void retry()
  expect(state.value).toBe('loading')
  open[1]!.resolve('paid')
  await settled()
  void retry()
  open[2]!.reject(new Error('offline'))
  await settled()
  expect([state.value, record.value]).toEqual(['ready', 'paid'])
  expect(ask.mock.calls.flat()).toEqual(['bill-1', 'bill-1', 'bill-1'])
})

it('counts down by the clock, through a sleep of the phone, and ends with its page', () => {
  const page = effectScope()
  const { left, start } = page.run(useCountdown)!
  start(60)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(59)
  vi.setSystemTime(Date.now() + 30_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(28)
  start(2)
  vi.advanceTimersByTime(5000)
  expect(left.value).toBe(0)
  start(60)
  page.stop()
  expect(vi.getTimerCount()).toBe(0)
})

function list() {
  const { ask, open } = slow<ListPage<string>>()
  const paged = usePagedList(ask)
  const footer = () => [paged.isData.value, paged.isLoading.value, paged.isComplete.value, paged.failed.value]
  const answer = async (at: number, row: string) => {
    open[at]!.resolve({ rows: [row], pageCount: 3 })
    await settled()
  }
  return { ...paged, ask, open, answer, footer }
}

it('asks again by hand alone for a page that failed, and for none behind the last', async () => {
  const { rows, refresh, more, retry, ask, open, footer } = list()
  void refresh()
  void more()
  expect(footer()).toEqual([false, true, false, false])
  open[0]!.resolve({ rows: ['a'], pageCount: 2 })
  await settled()
  void more()
  open[1]!.reject(new Error('offline'))
  await settled()
  expect([rows.value, footer()]).toEqual([['a'], [false, false, false, true]])
  void more()
  void retry()
  open[2]!.resolve({ rows: ['b'], pageCount: 2 })
  await settled()
  await more()
  expect([rows.value, footer()]).toEqual([
    ['a', 'b'],
    [false, false, true, false],
  ])
  expect(ask.mock.calls).toEqual([[1], [2], [2]])
})

it('drops replies of an earlier search and replaces the rows', async () => {
  const { rows, refresh, more, open, footer } = list()
  void refresh()
  open[0]!.resolve({ rows: ['a'], pageCount: 3 })
  await settled()
  void more()
  void refresh()
  open[1]!.resolve({ rows: ['old'], pageCount: 3 })
  await settled()
  expect([rows.value, footer()]).toEqual([['a'], [false, true, false, false]])
  open[2]!.resolve({ rows: [], pageCount: 0 })
  await settled()
  expect([rows.value, footer()]).toEqual([[], [true, false, false, false]])
})

it('starts over after a refresh that failed, so that two searches never mix', async () => {
  const { rows, refresh, retry, open } = list()
  void refresh()
  open[0]!.resolve({ rows: ['old'], pageCount: 3 })
  await settled()
  void refresh()
  open[1]!.reject(new Error('offline'))
  await settled()
  void retry()
  open[2]!.resolve({ rows: ['new'], pageCount: 3 })
  await settled()
  expect(rows.value).toEqual(['new'])
})

it.each(['renew', 'retry'] as const)('after a failure %s asks for all pages that are shown', async (once) => {
  const { rows, refresh, more, renew, ask, open, answer, ...others } = list()
  void refresh()
  await answer(0, 'a')
  void more()
  await answer(1, 'b')
  void renew()
  open[2]!.reject(new Error('offline'))
  await settled()
  void { renew, ...others }[once]()
  await answer(5, 'B')
  await answer(4, 'A')
  expect(rows.value).toEqual(['A', 'B'])
  void more()
  expect(ask.mock.calls.slice(4)).toEqual([[1], [2], [3]])
})

it('does not call a list empty before its last page', async () => {
  const paged = usePagedList(async (page) => ({ rows: page === 2 ? ['a'] : [], pageCount: 3 }))
  await paged.refresh()
  expect([paged.rows.value, paged.isData.value, paged.isLoading.value]).toEqual([['a'], false, false])
})

it('renews the pages in sight first, and shows them before the others have arrived', async () => {
  const { rows, refresh, more, renew, followSight, ask, answer } = list()
  void refresh()
  await answer(0, 'a')
  void more()
  await answer(1, 'b')
  void more()
  await answer(2, 'c')
  followSight(() => ({ first: 1, last: 1 }))
  void renew()
  await settled()
  expect(ask.mock.calls.slice(3)).toEqual([[2]])
  await answer(3, 'B')
  expect([rows.value, ask.mock.calls.slice(4)]).toEqual([
    ['a', 'B', 'c'],
    [[1], [3]],
  ])
  await answer(4, 'A')
  await answer(5, 'C')
  expect(rows.value).toEqual(['A', 'B', 'C'])
})

it('finds all rows of a long list in their order, and fails when a page is missing', async () => {
  const page = async (at: number) => ({ rows: [at], pageCount: 20 })
  expect(await allRows(page)).toEqual(Array.from({ length: 20 }, (_, at) => at + 1))
  const missing = allRows((at) => (at === 7 ? Promise.reject(new Error('offline')) : page(at)))
  await expect(missing).rejects.toThrow('offline')
})
