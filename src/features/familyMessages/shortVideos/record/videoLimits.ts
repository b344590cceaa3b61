import { device } from '@/platform/device'

/** Milliseconds. */
export const minTime = 5000
const maxSize = 198 * 1024 ** 2
/** Bytes of a second from the crop editor: reckoned from its picture of 540 x 960, since no phone has shown it yet. */
const perSecond = 200_000

export const tooShort = '视频时长需是5秒以上'

/** How long a video may be, in milliseconds: as the unit allows, or as long as the phone can send it. */
export const maxTimeOf = (unitsSeconds: number) =>
  1000 * Math.min(unitsSeconds, Math.floor(device.largestUpload / perSecond))

/** Why a finished video cannot be sent; its size is missing when the file could not be read. */
export function problemOf({ duration, size }: { duration: number; size?: number }, maxTime: number) {
  if (duration < minTime) return `${tooShort},请重新选择`
  if (duration > maxTime + 900) return `视频时长不能超过${maxTime / 1000}秒,请重新选择`
  if (size === undefined) return '获取文件信息失败'
  return size >= maxSize ? '上传视频不能超过200MB！' : ''
}

/** How many seconds of a video the phone can send; nothing when it can send all of them. */
export function fittingSeconds({ duration, size }: { duration: number; size: number }) {
  if (size <= device.largestUpload) return undefined
  // A little less, since some seconds are larger than others.
  return Math.floor((0.9 * duration * device.largestUpload) / size / 1000)
}
