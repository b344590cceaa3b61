import { expect, it } from 'vitest'
import { bareRecord } from './bare'

const call = { startTm: '2024-05-06T14:30:00' }
const read = (request: Promise<unknown>) => bareRecord<typeof call>(request, 'startTm')

it('takes the record, whether or not it has passed for a success', async () => {
  expect([await read(Promise.resolve(call)), await read(Promise.reject(call))]).toEqual([call, call])
})

it.each([
  { status: 0, message: '请先登录' },
  { status: 500, error: 'Internal Server Error' },
  { errMsg: 'timeout' },
])('takes %j for no record', (body) => expect(read(Promise.reject(body))).rejects.toBe(body))
