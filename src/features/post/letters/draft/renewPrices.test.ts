/*
 * Checks that renewPrices copies current prices into the draft, or names the step whose choice is
 * no longer sold. A mocked askPriced serves the lists in `sold`, which a test may change before
 * the call. Draft and lists are rebuilt before each test, because renewPrices writes to the shared
 * store.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { endpointTable } from '@/core/server'
import { type PhotoPackage, store } from '@/core/store'
import { askPriced } from '@/features/money/discounts'
import { clearDraft } from './draft'
import { renewPrices } from './renewPrices'

vi.mock('@/features/money/discounts', () => ({ askPriced: vi.fn() }))

const photos = (id: string, money: number): PhotoPackage => ({ id, title: id, imgNumber: 10, money })
/** What is sold now, page by page. */
let sold: Record<string, { id: string; money: number }[][]>

beforeEach(() => {
  clearDraft()
  // 'text' with 'line' makes the letter a typed one, so photos, text and template are checked, in
  // that order.
  Object.assign(store, {
    orderWrite: 'text',
    isPenOrLine: 'line',
    mailpic_meal: photos('more', 1),
    standard_meal: photos('ten', 20),
    mailtext_meal: { id: 'text-300', money: 2 },
    actmailmodel: { id: 'home', money: 2 },
  })
  // The chosen template 'home' is on the second page, so it is found only if reading goes on past
  // the first.
  sold = {
    getmailbox_pic_price: [[photos('ten', 25), photos('more', 3)]],
    mailtextlist: [[{ id: 'text-300', money: 4 }]],
    getmailbox_models: [[{ id: 'plain', money: 0 }], [{ id: 'home', money: 5 }]],
  }
  vi.mocked(askPriced).mockImplementation(async (endpoint, { pageNo = 1 }: { pageNo?: number }) => {
    // Finds the list by its endpoint, as the caller passes the address and not the name.
    const [, pages = []] = Object.entries(sold).find(([name]) => endpointTable[name as never] === endpoint)!
    return { rows: (pages[pageNo - 1] ?? []) as never[], pageCount: pages.length }
  })
})

it('gives every part of a letter its price for now', async () => {
  expect(await renewPrices()).toBeUndefined()
  const { standard_meal, mailpic_meal, mailtext_meal, actmailmodel } = store
  const parts = [standard_meal, mailpic_meal, mailtext_meal, actmailmodel]
  expect(parts.map(({ money }) => money)).toEqual([25, 3, 4, 5])
})

it.each([
  ['getmailbox_pic_price', 'pages/e_mailbox/mailbox_img'],
  ['mailtextlist', 'pages/e_mailbox/write_text'],
  ['getmailbox_models', 'pages/e_mailbox/write_model'],
])('leads back to the step of what is not sold any more: %s', async (list, step) => {
  sold[list] = [[]]
  // A partial match, because the whole part is returned, with its fields and find as well.
  expect(await renewPrices()).toMatchObject({ step })
})

it('asks for no photos where the letter has none to pay for', async () => {
  // Without an id the photo list is not asked for, so its being empty does not count as something
  // no longer sold.
  Object.assign(store, { mailpic_meal: {}, standard_meal: {} })
  sold.getmailbox_pic_price = [[]]
  expect(await renewPrices()).toBeUndefined()
})
