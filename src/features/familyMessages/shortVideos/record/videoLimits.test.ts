/*
 * Checks both limits at their edges: 198 MiB is already too large, and 900 milliseconds over the
 * longest time still pass.
 */
import { expect, it } from 'vitest'
import { device } from '@/platform/device'
import { maxTimeOf, problemOf } from './videoLimits'

it.each([
  [4999, 1, '视频时长需是5秒以上,请重新选择'],
  [5000, 207_618_047, ''],
  [180_900, 1, ''],
  [180_901, undefined, '视频时长不能超过180秒,请重新选择'],
  [5000, undefined, '获取文件信息失败'],
  [5000, 207_618_048, '上传视频不能超过200MB！'],
])('says of %i ms in %s bytes: "%s"', (duration, size, problem) => {
  expect(problemOf({ duration, size }, 180_000)).toBe(problem)
})

it('lets nobody record for longer than the phone can send', () => {
  expect(maxTimeOf(600)).toBe(600_000)
  device.largestUpload = 40_000_000
  // 40,000,000 bytes at 200,000 a second make 200 seconds, so only 600 is cut.
  expect([60, 180, 600].map(maxTimeOf)).toEqual([60_000, 180_000, 200_000])
})
