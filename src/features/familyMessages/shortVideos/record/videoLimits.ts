/** Milliseconds. */
export const minTime = 5000
const maxSize = 198 * 1024 ** 2

export const tooShort = '视频时长需是5秒以上'

/** Why a finished video cannot be sent; its size is missing when the file could not be read. */
export function problemOf({ duration, size }: { duration: number; size?: number }, maxTime: number) {
  if (duration < minTime) return `${tooShort},请重新选择`
  if (duration > maxTime + 900) return `视频时长不能超过${maxTime / 1000}秒,请重新选择`
  if (size === undefined) return '获取文件信息失败'
  return size >= maxSize ? '上传视频不能超过200MB！' : ''
}
