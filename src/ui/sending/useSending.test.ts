/*
 * Checks which words useSending announces when a sending stays untold, or when people leave before
 * an answer comes. A page opened through mountPages runs it over a fake sender, whose submit and
 * findOut both wait on a promise that the test ends through `answer`. The texts are then read from
 * `announcements`, which is shared by the tests and so emptied before each.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { goBack, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import type { SendingOutcome, SendOnce } from '@/core/sending'
import { keptForFamily, store } from '@/core/store'
import { announcements } from '../dialog/announce'
import { type SendingManner, useSending } from './useSending'

interface Visit {
  day: string
}
const untold = { is: 'untold', sent: { day: 'Monday', at: 0 }, isNews: true } as const
/** Until the test says so. */
let answer: (outcome: SendingOutcome<Visit, Visit>) => void
const search = () =>
  new Promise<SendingOutcome<Visit, Visit>>((end) => {
    answer = end
  })
/**
 * None of these calls onSend, so a submitted wish stays `held` and is announced as not sent.
 */
const visits: SendOnce<Visit, Visit> = {
  prepare: () => {},
  submit: search,
  findOut: search,
  unclear: () => undefined,
  outstanding: () => undefined,
  ownSlot: () => keptForFamily('visit'),
}

const manner: SendingManner<Visit, Visit> = {
  what: '预约',
  check: '核实',
  describe: () => '',
  name: ({ day }) => day,
}
let sending: ReturnType<typeof useSending<Visit, Visit>>
mountPages({
  'pages/index/home': () => {},
  'pages/video/index/index': () => {},
  'pages/aiphone/gopay': () => {
    sending = useSending(visits, manner)
  },
})

beforeEach(async () => {
  store.familyinfo = { id: 'family-1' }
  announcements.length = 0
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/gopay')
  await vi.waitFor(() => expect(sending).toBeDefined())
})

it.each<[string, () => Promise<void>, boolean, string]>([
  ['people ask for it', () => sending.findOut(), false, 'Monday的预约可能已经提交成功'],
  ['a call lies over the next one', () => sending.submit({ day: 'Friday' }), true, '这次的预约还没有提交'],
])('tells of a visit of which no list tells when %s', async (_, act, isCovered, news) => {
  // The act comes before the answer, because calling the sender is what puts the current resolver
  // into `answer`.
  const acted = act()
  if (isCovered) await openPage('pages/video/index/index')
  answer(untold)
  await acted
  expect(announcements.map(({ msg }) => msg)).toEqual([expect.stringContaining(news)])
})

it('asks nobody to check what does no harm twice', async () => {
  const { check } = manner
  onTestFinished(() => {
    manner.check = check
  })
  // `tellUntold` reads `check` only when the outcome is told, so the change reaches the open page.
  manner.check = undefined
  const acted = sending.findOut()
  answer(untold)
  await acted
  expect(announcements.map(({ msg }) => msg)).toEqual(['还不能确定预约是否成功，您可以重新提交'])
})

it('tells people who leave while an earlier visit is looked for that theirs was not sent', async () => {
  const acted = sending.submit({ day: 'Friday' })
  await goBack()
  // No answer is given, so these words come from the catch around the loading, while the wish is
  // still `held`.
  await acted
  expect(announcements.map(({ msg }) => msg)).toEqual(['这次的预约还没有提交'])
})
