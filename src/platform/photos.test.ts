import { expect, it } from 'vitest'
import { jpegQuality } from './photos'

it.each([
  [undefined, 0.1],
  [0, 0.1],
  [30, 0.3],
  [100, 1],
  [900, 1],
])('compresses with quality %s at %s', (wanted, expected) => {
  expect(jpegQuality(wanted)).toBe(expected)
})
