/** A size for an inline style, which the build does not see: 32 or "32rpx". Other units stay as they are. */
export function rpx(size: number | string) {
  if (typeof size === 'number') return `${size / 100}rem`
  return size.replace(/(-?[\d.]+)rpx\b/g, (_, number) => `${Number(number) / 100}rem`)
}
