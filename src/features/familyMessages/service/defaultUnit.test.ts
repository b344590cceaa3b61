/*
 * Tests how the default unit is chosen, kept and renewed, and when its terms let a message go
 * without payment. The server is replaced by `replies`, a table of answers by endpoint name, which
 * the tests bend through `slowUnit`, `heldPlans` or a rejected `askRows`. Before each test these
 * are set back and a new family is made up, so that no unit chosen earlier is found again.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { writeServerTime } from '@/core/format'
import { askRows, endpointTable, serverNow } from '@/core/server'
import { store } from '@/core/store'
import { chooseDefaultUnit, defaultUnit, knownUnit, refreshDefaultUnit, renewTerms } from './defaultUnit'
import { type MessageKindName, messageKinds } from './kinds'
import { goesAtOnce } from './sending'
import type { MessageUnit } from './terms'

// The rest of the module stays real. `askResult` is built on the mocked `askRows`, so one table
// answers both; its count is 11, the number of unpaid orders, which tells the reader that one page
// of 10 is not all.
vi.mock('@/core/server', async (original) => {
  const askRows = vi.fn()
  const askResult = async (...wish: unknown[]) => ({ data: await askRows(...wish), count: unpaid.length })
  return { ...(await original<object>()), askRows, askResult }
})

interface Query {
  syoufk: string
  messageMode: number
  pageNo: number
}

const units: [MessageUnit, MessageUnit, MessageUnit, MessageUnit] = [
  { syoufk: 'priced', syouName: '青山监狱', status: 1, chargeType: 3 },
  { syoufk: 'planned', syouName: '临江监狱', status: '1', chargeType: '1' },
  { syoufk: 'free', syouName: '北湖监狱', status: '1', freeStatus: 'Y', chargeType: '3' },
  { syoufk: 'closed', syouName: '东岭监狱', status: '0' },
]
const [priced, planned, free, closed] = units

/** The oldest one stands on the second page. */
const unpaid = [...Array(10).fill({ messageMode: 2 }), { messageMode: 5 }]
let slowUnit = ''
const endedPlan = { chargeMode: 1, status: '0', openTime: '', quitTime: '2026-12-01 00:00' }
let heldPlans: object[]
const replies: Record<string, (query: Query) => unknown[]> = {
  queryOpenSyou: () => units,
  // Pages count from 1: page 1 gives the ten of mode 2, page 2 gives rows 10 to 19, which is just
  // the one of mode 5.
  reqOrderList: ({ pageNo }) => unpaid.slice(10 * (pageNo - 1), 10 * pageNo),
  // The count differs by kind, so that mixed-up answers show: mode 5 gets 3.
  query_syou_count: ({ messageMode }) => [{ lastCount: messageMode - 2, sendWords: '120' }],
  get_open_status: () => heldPlans,
  page_query_order: () => [{ chargeMode: 1, openStatus: '2' }],
  reqQueryPageBysyou: () => [{ chargeMode: 1, sendCost: 2, readSet: 'Y', readCost: 1 }],
}

beforeEach(() => {
  localStorage.clear()
  slowUnit = ''
  heldPlans = [endedPlan]
  store.familyinfo = { id: `family-${Math.random()}` }
  vi.mocked(askRows).mockImplementation(async (endpoint, data) => {
    const query = data as Query
    // Looks up the name by its path. An endpoint without a reply finds nothing, and the call fails
    // instead of passing unnoticed.
    const [key] = Object.entries(endpointTable).find(([name, path]) => replies[name] && path === endpoint)!
    if (query.syoufk === slowUnit) await new Promise((go) => setTimeout(go, 30))
    return replies[key]!(query)
  })
})

it('has the terms of each kind of unit', async () => {
  const tagOf = async (unit: MessageUnit) => (await chooseDefaultUnit(unit)).tag
  // Photos have 3 left and an unpaid order, which stands only on the second page, so all pages
  // must be read. The price list has a row for letters alone, hence no cost for photos.
  expect(await tagOf(priced)).toMatchObject({
    type: '3',
    letter: { lastCount: 0, sendWords: 120, sendCost: 2, readCost: 1, hasUserOrderNeedPay: false },
    image: { lastCount: 3, sendCost: undefined, hasUserOrderNeedPay: true },
  })
  // The status '2' is the `openStatus` in the order list, while `quitTime` is that of the held
  // plan: the terms join both answers.
  expect(await tagOf(planned)).toMatchObject({
    type: '1',
    letter: { isOpen: true, status: '2', quitTime: '2026-12-01 00:00' },
    video: { isOpen: false },
  })
  expect(await tagOf(free)).toMatchObject({ isOpen: true, isFree: true })
  expect(await tagOf(closed)).toMatchObject({ isOpen: false, isFree: false })
})

// The codes come as numbers and as texts, and must count the same. The fourth value says whether
// people pay, the last whether it is a reply; left out, it is an ordinary message.
it.each<[string, Partial<MessageUnit>, MessageKindName, boolean, boolean?]>([
  ['a letter', { chargeType: 3, payMode: '2' }, 'letter', true],
  ['a letter that the unit settles', { chargeType: 3, payMode: 3 }, 'letter', false],
  ['photos that the unit settles', { chargeType: '3', payMode: 1 }, 'image', false],
  ['a video', { chargeType: 3, payMode: '3' }, 'video', true],
  ['a reply', { chargeType: '3', payMode: '3' }, 'letter', true, true],
  ['a reply under a plan', { chargeType: 1, payMode: 2 }, 'letter', false, true],
])('knows whether people pay for %s', async (_, codes, kind, isPaidFor, isReply) => {
  const unit = await chooseDefaultUnit({ ...priced, ...codes })
  expect(goesAtOnce(unit, messageKinds[kind], isReply)).toBe(!isPaidFor)
})

// With nothing chosen the first unit of the list is taken. Another family sees no unit until it
// refreshes, and then gets the first one, not the choice of the family before.
it('keeps the unit that was chosen last, for its family alone', async () => {
  await refreshDefaultUnit()
  expect(defaultUnit.value?.data).toEqual(priced)
  await chooseDefaultUnit(free)
  await refreshDefaultUnit()
  expect(defaultUnit.value?.data).toEqual(free)

  store.familyinfo = { id: 'another family' }
  expect(defaultUnit.value).toBeUndefined()
  await refreshDefaultUnit()
  expect(defaultUnit.value?.data).toEqual(priced)
})

// The answers for `planned` come 30 ms late, after `free` is settled. The overtaken call must then
// give `free` as well, or its caller would go on with terms that are not the current ones.
it('is the unit that was asked for last, whichever answers first', async () => {
  slowUnit = planned.syoufk
  const overtaken = chooseDefaultUnit(planned)
  await chooseDefaultUnit(free)
  expect((await overtaken).data).toEqual(free)
  expect(defaultUnit.value?.data).toEqual(free)
})

it('has no old terms for whoever writes after a payment, also when the new ones are late', async () => {
  const isOpen = async () => (await knownUnit()).tag.letter.isOpen
  heldPlans = []
  await chooseDefaultUnit(planned)
  expect(await isOpen()).toBe(false)

  heldPlans = [{ chargeMode: 1, status: '1' }]
  // A payment of an hour ago is older than the terms just loaded, so they stay and the new plan is
  // not seen yet.
  renewTerms([writeServerTime(serverNow() - 3_600_000)])
  expect(await isOpen()).toBe(false)
  // A payment of this moment makes the terms old. The failed request must reject rather than hand
  // them out, and the need to renew must outlast it: the next call asks again and finds the plan
  // open.
  vi.mocked(askRows).mockRejectedValueOnce({ errMsg: 'no connection' })
  renewTerms([writeServerTime(serverNow())])
  await expect(knownUnit()).rejects.toBeTruthy()
  expect(await isOpen()).toBe(true)
})

// A failed refresh is reported to its caller, yet the unit loaded before remains for those who
// read it.
it('stays as it was when the server does not answer', async () => {
  await refreshDefaultUnit()
  vi.mocked(askRows).mockRejectedValue({ errMsg: 'no connection' })
  await expect(refreshDefaultUnit()).rejects.toBeTruthy()
  expect(defaultUnit.value?.data).toEqual(priced)
})
