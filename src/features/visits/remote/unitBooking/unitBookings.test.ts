/*
 * Checks that unitBookingsAt tells success from refusal even where a unit's server writes its
 * numbers as texts. Only http and http3 are replaced; the rest of the server module stays real, so
 * helpers such as saysYes are tested along with it.
 */
import { expect, it, vi } from 'vitest'
import { http, http3, isRefusal } from '@/core/server'
import { unitBookingKinds } from './unitBookingKinds'
import { unitBookingsAt } from './unitBookings'

vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  http: vi.fn(),
  http3: vi.fn(),
}))

const [atPrison, remote] = ['1', '2'].map((type) =>
  unitBookingsAt('https://unit.example/', unitBookingKinds.get(type)!),
) as [ReturnType<typeof unitBookingsAt>, ReturnType<typeof unitBookingsAt>]

const cancel = (unit: typeof remote) => unit.cancel('1')
const remove = (unit: typeof remote) => unit.remove('1')

// Code 200 alone proves nothing: a result status of '3' or a status of 'false' beside it still
// means refused. In the last two cases the outer status is 1 both times, and the inner one
// decides.
it.each([
  ['a visit is cancelled', atPrison, cancel, { code: 200, result: { status: '1' } }, true],
  ['a visit is not cancelled', atPrison, cancel, { code: 200, result: { status: '3' } }, false],
  ['a visit is not deleted', atPrison, remove, { code: 200, status: '0' }, false],
  ['a meeting is cancelled', remote, cancel, { status: '1' }, true],
  ['a meeting is not cancelled', remote, cancel, { code: 200, status: 'false' }, false],
  ['a meeting is deleted', remote, remove, { status: 1, result: { status: '1' } }, true],
  ['a meeting is not deleted', remote, remove, { status: 1, result: { status: '0' } }, false],
] as const)('knows that %s, also when its unit writes texts', async (_, unit, change, reply, isDone) => {
  // A prison's deletion goes through http and its cancellation through http3, so both give the
  // reply.
  for (const request of [http, http3]) vi.mocked(request).mockResolvedValue(reply as never)
  const refused = await change(unit).then(() => false, isRefusal)
  expect(refused).toBe(!isDone)
})

it('reads a visit and the reasons to cancel it, also when their status is a text', async () => {
  vi.mocked(http3).mockResolvedValue({
    status: '1',
    result: { rows: [{ id: '7', content: '身体不适' }] },
  } as never)
  expect(await atPrison.read('7')).toMatchObject({ id: '7' })
  expect(await atPrison.reasons()).toEqual(['身体不适'])
})
