import type { Declaration, Plugin } from 'postcss'

/**
 * Sizes that grow with the width of the screen. The root font size is a hundred rpx, so `32rpx` becomes `0.32rem`;
 * the widget kit is drawn for a screen 375px wide, where one pixel is two rpx.
 */
export function screenUnits(): Plugin {
  const scaled = new WeakSet<Declaration>()
  return {
    postcssPlugin: 'screen-units',
    Declaration(declaration) {
      if (scaled.has(declaration)) return
      scaled.add(declaration)
      const file = declaration.source?.input.file ?? ''
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, (_, size) =>
        length(Number(size), declaration.prop),
      )
      if (file.includes('/vant/')) {
        declaration.value = declaration.value.replace(/(-?[\d.]+)px\b/g, (whole, size) =>
          Math.abs(Number(size)) <= 1 ? whole : length(Number(size) * 2, declaration.prop),
        )
      }
    },
  }
}

/** On the narrowest phones letters stop shrinking with the screen where they would be hard to read. */
const smallestLetters = 12
const narrowest = 320
const isLetterSize = /font-size|^--(size|reading-size)/

function length(rpx: number, prop: string) {
  const isTooSmall = isLetterSize.test(prop) && (rpx / 750) * narrowest < smallestLetters
  return isTooSmall ? `max(${smallestLetters}px, ${rem(rpx)})` : rem(rpx)
}

const rem = (rpx: number) => `${Number((rpx / 100).toFixed(4))}rem`
