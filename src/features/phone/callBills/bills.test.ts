/*
 * Checks which facts a bill and a centre's call show, which bills can be paid, and that codes
 * written as text are understood.
 */
import { expect, it, vi } from 'vitest'
import { askResult, askServer } from '@/core/server'
import type { Facts } from '@/ui'
import { billFacts, canBePaid, centreCallFacts, fetchBill, fetchCentreCall } from './bills'

// Only the two request functions are replaced. The helpers that `bills` takes from the same module
// stay real, so the conversion of codes is tested too.
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askResult: vi.fn(),
  askServer: vi.fn(),
}))

/**
 * Drops the false or undefined entries that a fact leaves behind when its condition fails.
 */
const read = (facts: Facts) =>
  Object.fromEntries(facts.flatMap((fact) => (fact ? [[fact.label, fact.value]] : [])))
const bill = { payTime: '创建', paySucTime: '付款', consumeMode: 6 }

it.each([
  [0, ['创建时间', '状态'], true],
  [1, ['支付方式', '支付时间', '状态'], false],
  [4, ['支付方式', '支付时间', '状态'], false],
  [7, ['支付方式', '支付时间', '状态'], true],
])('a bill in state %i names %j, and can be paid: %s', (payStatus, labels, isDue) => {
  // The first four labels come from `callFacts` and are the same for every bill; what remains
  // depends on the state.
  const shown = Object.keys(read(billFacts({ ...bill, payStatus }))).slice(4)
  expect([shown, canBePaid({ payStatus })]).toEqual([labels, isDue])
})

// 60 is not above 60 and stays in seconds, 3725 is 62 × 60 + 5, and a cost is shown for type 1
// alone.
it.each([
  [
    { callLen: 60, type: 1, consumeAcount: 12.5 },
    { 通话时长: '60秒', 消费金额: '12.50元' },
  ],
  [
    { callLen: 3725, type: 2, consumeAcount: 3 },
    { 通话时长: '62分5秒', 消费金额: '0' },
  ],
  [
    { callLen: null, startTm: '2024-05-06T14:30:59' },
    { 来电时间: '2024/05/06 14:30', 通话时长: '0秒' },
  ],
])('a centre’s call %j reads %j', (call, shown) => {
  expect(read(centreCallFacts(call))).toMatchObject(shown)
})

it('can be paid also when the service writes its state as a text', async () => {
  vi.mocked(askResult).mockResolvedValue({ callRecordsId: 'call-1', payStatus: '0', type: '1' })
  const found = (await fetchBill('call-1'))!
  expect([canBePaid(found), read(billFacts(found)).状态]).toEqual([true, '待付款'])
})

it('says what a centre’s call has cost also when the service writes its kind as a text', async () => {
  // The mocked request fails with the record itself, which `bareRecord` is expected to recover
  // from the failure.
  vi.mocked(askServer).mockRejectedValue({ startTm: '2024-05-06T14:30:59', type: '1', consumeAcount: 12.5 })
  expect(read(centreCallFacts(await fetchCentreCall('call-1')))).toMatchObject({ 消费金额: '12.50元' })
})
