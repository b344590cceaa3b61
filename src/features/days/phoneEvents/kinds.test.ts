import { expect, test, vi } from 'vitest'
import { isRefusal } from '@/core/server'
import { transfer } from '@/core/server/transport'
import { recordKinds, type SavedDay } from './kinds'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))

const { day, note } = recordKinds
const changeDay = () => day.save({ id: '1', commutation: [] as SavedDay['commutation'] } as SavedDay)
const changeNote = () => note.save({ id: '1' } as Parameters<typeof note.save>[0])

test.each([
  ['a changed day', changeDay, { code: 200, message: '操作成功' }, 'yes'],
  ['a changed day', changeDay, { status: 200 }, 'yes'],
  ['a changed day', changeDay, { status: 200, code: 601, message: '日期不正确' }, 'no'],
  ['a changed day', changeDay, { status: 200, code: 500 }, 'no'],
  ['a changed day', changeDay, { status: 1, message: '操作成功' }, 'open'],
  ['a changed note', changeNote, { code: 200 }, 'yes'],
  ['a changed note', changeNote, { status: 1, code: 500 }, 'no'],
  ['a changed note', changeNote, { status: 200 }, 'open'],
  ['the search for a day', () => day.find('1'), { status: 1, result: null }, 'no'],
])('%s that gets $2 has $3 for an answer', async (_, ask, body, answer) => {
  vi.mocked(transfer).mockResolvedValueOnce({ status: 200, body })
  const came = await ask().then(
    () => 'yes',
    (failure: unknown) => (isRefusal(failure) ? 'no' : 'open'),
  )
  expect(came).toBe(answer)
})

test.each([
  [day, { time: '2027年6月9日' }, { targetTime: '2027-06-09' }],
  [
    note,
    { startTime: '2027-06-09 09:00:00', endTime: '2027-06-09 10:00:00' },
    { startTime: '2027-06-09 09:00', endTime: '2027-06-09 10:00' },
  ],
])(
  'a record is found as it was sent, and with its id, whatever the service writes: %#',
  async (kind, result, sent) => {
    vi.mocked(transfer).mockResolvedValueOnce({ status: 200, body: { status: 1, result } })
    expect(await kind.find('1')).toMatchObject({ id: '1', ...sent })
  },
)
