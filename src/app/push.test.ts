import { beforeEach, expect, it, vi } from 'vitest'
import { events } from '@/core/events'
import { openPath } from '@/core/pages'
import { walletBalances } from '@/features/money/wallet'
import { openPushed } from './push'

vi.mock('@/core/pages', async (original) => ({ ...(await original<object>()), openPath: vi.fn() }))
vi.mock('@/features/money/wallet', () => ({ walletBalances: vi.fn() }))

const opened = () => vi.mocked(openPath).mock.calls.flat()
const page = '/pages/my/my'

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(walletBalances, { partial: true }).mockResolvedValue({ balance: 12.5 })
})

it('opens the page of a message at once, and that of a top-up reminder with the balance', async () => {
  openPushed({ type: 'information', page })
  openPushed({ type: 'call', page })
  expect(opened()).toEqual([page])
  openPushed({ type: 'recharge', page })
  await vi.waitFor(() => expect(opened()).toEqual([page, `${page}?yue=12.50`]))
})

it('keeps a page with a message status until home is ready, and opens it once', () => {
  openPushed({ type: 'information', page, msgstatus: '1' })
  expect(opened()).toEqual([])
  events.emit('pushMessage')
  events.emit('pushMessage')
  expect(opened()).toEqual([page])
})

it('opens nothing when the balance does not arrive', async () => {
  vi.mocked(walletBalances).mockRejectedValue('offline')
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  openPushed({ type: 'recharge', page })
  await vi.waitFor(() => expect(warn).toHaveBeenCalled())
  expect(opened()).toEqual([])
})
