/** The reading sizes that can be chosen, and what they are called. */
export const sizes = [24, 28, 32, 36]
export const labelText = ['小', '标准', '大', '超大']
const standard = 1

export function stepOf(size: number) {
  const step = sizes.indexOf(size)
  return step < 0 ? standard : step
}

/** The step at a point between two of them; halfway it is the smaller one. */
export const nearestStep = (point: number) => Math.max(0, Math.ceil(point - 0.5))
