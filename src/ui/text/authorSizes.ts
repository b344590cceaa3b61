/** Authors write for 14px, the normal reading size. */
const normal = 14
const pixelsPer: Record<string, number> = { '': 1, px: 1, pt: 4 / 3, em: normal }

/** NaN for a length that does not tell, such as a share of the width. */
export function pixelsOf(length: string) {
  const [, size, unit = ''] = /^([\d.]+)(px|pt|em)?$/.exec(length.trim()) ?? []
  return Number(size) * (pixelsPer[unit] ?? 1)
}

/** An author's length as it follows what the reader has chosen. */
export const forReader = (pixels: number) => `calc(var(--reading-size) * ${(pixels / normal).toFixed(3)})`

const largestIcon = 64

/** Emoji and icons are part of their sentence. The size that the author gives tells them, else the picture's own. */
export function keepInLine(picture: HTMLImageElement) {
  const given = (['width', 'height'] as const)
    .map((side) => ({ side, length: picture.style[side] || picture.getAttribute(side) || 'auto' }))
    .filter(({ length }) => length !== 'auto')
    .map(({ side, length }) => ({ side, pixels: pixelsOf(length) }))
  const own = [
    { side: 'width', pixels: picture.naturalWidth },
    { side: 'height', pixels: picture.naturalHeight },
  ] as const
  const sides = given.length ? given : own
  if (!sides.every(({ pixels }) => pixels > 0 && pixels <= largestIcon)) return
  picture.classList.add('in-line')
  for (const { side, pixels } of sides) picture.style[side] = forReader(pixels)
}
