/*
 * Tests what people are told about an earlier order when they begin the next message. Each test
 * holds a photo message, fakes the server through `askResult`, and lets `begin` run `tellOrdered`
 * under fake timers and collect the announcements. Repeated calls of `begin` show what counts as
 * heard, and the held slot shows whether the order has been let go. The pages are empty functions,
 * since only their being open matters.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { askResult } from '@/core/server'
import { keptForFamily, store } from '@/core/store'
import { announcements } from '@/ui/dialog/announce'
import { heldMessage, messageKinds } from '../service'
import { tellOrdered } from './tellOrdered'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

const { letter, image, video } = messageKinds
const pages = ['pages/index/home', letter.composer, image.payPage, video.payPage] as const
mountPages(Object.fromEntries(pages.map((route) => [route, () => {}])))

const photos = {
  messageMode: image.messageMode,
  ...{ syoufk: 'A', perinfoCode: '1', perinfoName: '李明', contactId: '', theSenderName: '' },
  messageId: 'photos',
}
const held = () => heldMessage(letter.heldAs).read()
/** "7 refund": closed, with an application for its money. Missing for no answer at all. */
function answer(standing?: string) {
  const [payStatus, refundId] = standing?.split(' ') ?? []
  // No answer is a promise that never settles, so only the time limit in `tellOrdered` ends the
  // look.
  return payStatus ? Promise.resolve({ ...photos, payStatus, refundId }) : new Promise(() => {})
}
const answerAll = (payStatus?: string) => vi.mocked(askResult).mockImplementation(() => answer(payStatus))

/** What people read as a letter is begun. */
async function begin() {
  // Not awaited, as it may itself wait for people to answer an announcement. The 11 s exceed the
  // look's limit of 10 s, so a silent server has become "unsure" by then.
  void tellOrdered(letter)
  await vi.advanceTimersByTimeAsync(11_000)
  const read = announcements.map(({ msg }) => msg)
  // Answering false declines to see the order and lets the run note what was heard. The copy keeps
  // the loop steady if answering takes entries out of the list.
  for (const news of [...announcements]) news.answer(false)
  await vi.advanceTimersByTimeAsync(0)
  return read
}

const paid = [expect.stringMatching(/^给李明的相片已支付成功/)]
const unpaid = [expect.stringMatching(/^给李明的相片.*没有查到付款/)]
const unsure = [expect.stringMatching(/^给李明的相片.*不能确定/)]
const cancelled = ['给李明的相片没有付款，已经取消。']

beforeEach(async () => {
  vi.useFakeTimers()
  vi.mocked(askResult).mockReset()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  heldMessage(image.heldAs).write(photos)
  await relaunch('pages/index/home')
  await openPage(letter.composer)
})

it.each<[string, string[], unknown[]]>([
  ['paid', ['1'], paid],
  ['paid, after an odd answer', ['7', '1'], paid],
  ['cancelled', ['7'], cancelled],
  ['given back', ['5'], []],
  ['closed, and to be given back', ['7 refund'], []],
])('of an order that is %s people hear once', async (_, answers, news) => {
  answerAll(answers.at(-1))
  // The first read gets the first answer, later ones the last. With `['7', '1']` the look reads 7,
  // waits a second, reads 1 and reports a payment instead of a cancellation.
  vi.mocked(askResult).mockImplementationOnce(() => answer(answers[0]))
  expect([await begin(), await begin(), held()]).toEqual([news, [], undefined])
})

// Each standing is one more composer begun for the same order. In the last case unpaid has been
// heard, so 10 adds nothing and 7 lets the order go without a word.
it.each<[string, (string | undefined)[], unknown[]]>([
  [
    'nobody knows whether it is paid hear that it is cancelled',
    ['10', undefined, '7'],
    [unsure, [], cancelled],
  ],
  ['nobody knows whether it is paid hear nothing of a refund', ['10', '5'], [unsure, []]],
  [
    'it is unpaid still hear that it is paid',
    ['10', '0', '0', undefined, '1'],
    [unsure, unpaid, [], [], paid],
  ],
  ['it is unpaid hear nothing else', ['0', '10', '7'], [unpaid, [], []]],
])('people who have heard that %s', async (_, standings, news) => {
  const read: unknown[] = []
  for (const standing of standings) {
    answerAll(standing)
    read.push(await begin())
  }
  expect([read, held()]).toEqual([news, undefined])
})

/** The payment app had it as the phone ended the app, which was started anew just now. */
const handOver = () =>
  keptForFamily('handedOver').write({ code: photos.messageId, at: Date.now(), run: 0, backAt: Date.now() })

// Status 0 alone would be told as unpaid; the handover written in the last case makes it unsure.
it.each([
  ['the server does not answer', undefined, () => {}],
  ['somebody may be paying it', '10', () => {}],
  ['the news of the money may be late', '0', handOver],
])(
  'while %s, nobody hears that an order is unpaid, and its end is told later',
  async (_, payStatus, prepare) => {
    prepare()
    answerAll(payStatus)
    expect([await begin(), await begin()]).toEqual([unsure, []])
    answerAll('1')
    expect([await begin(), await begin()]).toEqual([paid, []])
  },
)

it('tells no other family, and again whoever has signed out before reading it', async () => {
  answerAll('1')
  const course = tellOrdered(letter)
  // The family changes while the look is under way, and the check after it stops the run before it
  // speaks. No clock time has to pass, as a paid answer is not read twice.
  store.familyinfo = { id: 'family-2' }
  await vi.advanceTimersByTimeAsync(0)
  await course
  expect(announcements).toEqual([])

  store.familyinfo = { id: 'family-1' }
  void tellOrdered(letter)
  await vi.advanceTimersByTimeAsync(0)
  expect(announcements).toHaveLength(1)
  store.familyinfo = { id: 'family-2' }
  await vi.advanceTimersByTimeAsync(0)
  store.familyinfo = { id: 'family-1' }
  expect(await begin()).toEqual(paid)
})

it.each([
  ['pay for this one', () => openPage(image.payPage)],
  ['pay for the next one', () => openPage(video.payPage)],
])('people who %s by the end of the look hear it from the next composer', async (_, goOn) => {
  answerAll('0')
  // Starts before the payment page opens, so its first check passes. A 0 is read again after one
  // second, so the look ends within the 2000 ms, finds the page open and leaves the news unheard.
  void tellOrdered(letter)
  await goOn()
  await vi.advanceTimersByTimeAsync(2000)
  expect(announcements).toEqual([])

  await relaunch('pages/index/home')
  await openPage(letter.composer)
  expect(await begin()).toEqual(unpaid)
})
