import { expect, it, vi } from 'vitest'
import { askResult } from '@/core/server'
import type { Home } from '../home'
import { checkUnpaidCall } from './calls'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

it.each([
  [{ balance: 20, oweAmount: 0, payStatus: 1, consumeAcount: 3 }, []],
  [{ balance: 0, oweAmount: '0.00', payStatus: '1', consumeAcount: '3.00' }, []],
  [{ balance: 0, oweAmount: '3.50', payStatus: '1' }, ['3.50']],
  [{ balance: 0, oweAmount: 0, payStatus: '0', consumeAcount: '3.00' }, [undefined]],
  [{ balance: -3.5, payStatus: 1 }, [undefined]],
])('of the latest call %j, home asks to pay %j', async (charge, amounts) => {
  vi.mocked(askResult).mockResolvedValue(charge)
  const asked: unknown[] = []
  const home: Partial<Home> = {
    own: (work) => work,
    async remind(find) {
      const props = (await find())?.props as { reminder: { amount?: string } } | undefined
      if (props) asked.push(props.reminder.amount)
      return Boolean(props)
    },
  }
  expect([await checkUnpaidCall(home as Home), asked]).toEqual([amounts.length ? 'end' : undefined, amounts])
})
