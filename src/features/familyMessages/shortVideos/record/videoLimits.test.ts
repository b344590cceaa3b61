import { expect, it } from 'vitest'
import { problemOf } from './videoLimits'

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
