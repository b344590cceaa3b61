/*
 * Tests the order, the pauses and the dropping of questions over home, on fake timers. `top`
 * stands in for the route, so a test can cover home with another page and uncover it again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { store } from '@/core/store'
import { inform } from '@/ui'
import { announcements } from '@/ui/dialog/announce'
import { type Question, type Questions, useQuestions } from './useQuestions'

const top = ref('')
vi.mock('@/core/pages', async (original) => ({ ...(await original<object>()), topRoute: () => top.value }))

let queue: Questions
let scope: ReturnType<typeof effectScope>
beforeEach(() => {
  vi.useFakeTimers()
  top.value = 'pages/index/home'
  store.familyinfo = { id: 'family-1' }
  scope = effectScope()
  // `useQuestions` sets up a watcher and `onScopeDispose`, which need an active scope. Stopping it
  // after each test keeps an old queue from reacting to the next.
  queue = scope.run(useQuestions)!
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const question = (rank: Question['rank'], name: string = rank): Question => ({ rank, view: { name } })
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)
const shown = () => (queue.isShown.value ? queue.current.value?.question.view.name : undefined)

async function answerAll() {
  const seen = []
  // 5000 ms outlast both the 500 ms between questions and the 4000 ms that a look-up may hold its
  // place, so whatever is due is shown by then.
  for (await pass(5000); shown(); await pass(5000)) {
    seen.push(shown())
    queue.answer(false)
  }
  return seen
}

test('one question follows the other, and a second tap answers neither', async () => {
  const first = queue.ask(question('notice', 'first'))
  const second = queue.ask(question('notice', 'second'))
  expect(shown()).toBe('first')

  queue.answer(true)
  queue.answer(false)
  // After 400 ms the pause of 500 ms still runs, so this answer meets no question. The 200 ms
  // below bring it to 600, and the second is shown.
  await pass(400)
  queue.answer(false)
  expect([await first, shown()]).toEqual([true, undefined])

  await pass(200)
  expect(shown()).toBe('second')
  queue.answer(true)
  expect(await second).toBe(true)
})

test('what is still looked up keeps its place, but not for ever, and not against a tap', async () => {
  // This promise never settles, so only the time limit can free its place. At 3000 ms it still
  // holds back the four later ranks, while 'tap' ranks before 'forcedUpdate' and is shown at once.
  void queue.expect('forcedUpdate', new Promise(() => {}))
  for (const rank of ['offer', 'money', 'notice', 'consent'] as const) void queue.ask(question(rank))
  await pass(3000)
  expect(shown()).toBeUndefined()
  void queue.ask(question('tap'))
  expect(await answerAll()).toEqual(['tap', 'consent', 'money', 'notice', 'offer'])
})

test('nothing is shown beneath another page or an announcement, and what was covered comes again', async () => {
  void queue.ask(question('notice', 'covered'))
  top.value = 'pages/video/index/index'
  void queue.ask(question('notice', 'later'))
  expect(await answerAll()).toEqual([])
  inform('预约已提交成功')
  top.value = 'pages/index/home'
  expect(await answerAll()).toEqual([])
  announcements[0]?.answer(true)
  // The covered question went back to the front of the queue, so it comes before the one asked
  // later.
  expect(await answerAll()).toEqual(['covered', 'later'])
})

test('what was meant for one family is not shown to the next', async () => {
  top.value = 'pages/login/login'
  void queue.ask(question('notice'))
  // The waiting question still carries 'family-1', so it is dropped when its turn comes.
  store.familyinfo = { id: 'family-2' }
  await pass(0)
  top.value = 'pages/index/home'
  expect(await answerAll()).toEqual([])
})

test.each([
  ['has waited for its turn', 0, 'still owed', ['consent', 'still owed']],
  ['has been paid meanwhile', 0, undefined, ['consent']],
  ['was paid while the answer was on its way', 6000, undefined, ['consent']],
])('money that %s is asked about again', async (_, delay, later, seen) => {
  const find = vi.fn(async () => (later ? question('money', later) : undefined))
  // Only the first look-up gets this answer. Answering the consent counts as an occasion, which
  // makes 'owed' out of date, so `find` runs a second time and its result decides. With 6000 ms
  // the first answer lands after the consent was answered at 5000, and is outdated on arrival.
  find.mockReturnValueOnce(new Promise((tell) => setTimeout(tell, delay, question('money', 'owed'))))
  void queue.ask(question('consent'))
  void queue.remind(find, () => {})
  expect(await answerAll()).toEqual(seen)
  expect(find).toHaveBeenCalledTimes(2)
})
