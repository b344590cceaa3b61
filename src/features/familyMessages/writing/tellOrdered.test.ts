import { beforeEach, expect, it, vi } from 'vitest'
import { closePages, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { askResult } from '@/core/server'
import { keptForFamily, store } from '@/core/store'
import { announcements } from '@/ui/dialog/announce'
import { heldMessage, messageKinds } from '../service'
import { tellOrdered } from './tellOrdered'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

const { letter, image } = messageKinds
mountPages({ 'pages/index/home': () => {}, [image.payPage]: () => {} })

const photos = {
  messageMode: image.messageMode,
  ...{ syoufk: 'A', perinfoCode: '1', perinfoName: '李明', contactId: '', theSenderName: '' },
  messageId: 'photos',
}
const held = () => heldMessage(letter.heldAs).read()
/** Missing for no answer at all. */
const answer = (payStatus?: string) =>
  payStatus ? Promise.resolve({ messageId: photos.messageId, payStatus }) : new Promise(() => {})
const answerAll = (payStatus?: string) => vi.mocked(askResult).mockImplementation(() => answer(payStatus))

/** What people read as a letter is begun. */
async function begin() {
  void tellOrdered(letter)
  await vi.advanceTimersByTimeAsync(11_000)
  const read = announcements.map(({ msg }) => msg)
  for (const news of [...announcements]) news.answer(false)
  await vi.advanceTimersByTimeAsync(0)
  return read
}

const paid = [expect.stringMatching(/^给李明的相片已支付成功/)]
const unpaid = [expect.stringMatching(/^给李明的相片.*没有查到付款/)]
const unsure = [expect.stringMatching(/^给李明的相片.*不能确定/)]

beforeEach(async () => {
  vi.useFakeTimers()
  vi.mocked(askResult).mockReset()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  heldMessage(image.heldAs).write(photos)
  await relaunch('pages/index/home')
})

it.each<[string, string[], unknown[]]>([
  ['paid', ['1'], paid],
  ['paid, after an odd answer', ['7', '1'], paid],
  ['unpaid', ['0'], unpaid],
  ['cancelled', ['7'], []],
  ['given back', ['5'], []],
])('of an order that is %s people hear once', async (_, answers, news) => {
  answerAll(answers.at(-1))
  vi.mocked(askResult).mockImplementationOnce(() => answer(answers[0]))
  expect([await begin(), await begin(), held()]).toEqual([news, [], undefined])
})

/** The payment app had it as the phone ended the app, which was started anew just now. */
const handOver = () =>
  keptForFamily('handedOver').write({ code: photos.messageId, at: Date.now(), run: 0, backAt: Date.now() })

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

it('tells no other family, and nothing beside the page that pays', async () => {
  answerAll('1')
  const course = tellOrdered(letter)
  store.familyinfo = { id: 'family-2' }
  await vi.advanceTimersByTimeAsync(0)
  await course
  expect(announcements).toEqual([])

  store.familyinfo = { id: 'family-1' }
  await openPage(image.payPage)
  expect(await begin()).toEqual([])
  await closePages((route) => route === image.payPage)
  expect(await begin()).toEqual(paid)
})
