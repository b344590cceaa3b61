/*
 * Checks what the stores demand of a release: build numbers that rise and stay within a limit, and
 * an opaque icon.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { buildNumber } from './project.js'

it('gives every version a higher build number than the one before, as far as the stores count', () => {
  const builds = ['0.9.12', '1.0.0', '1.0.9', '1.0.10', '1.9.0', '1.10.0', '2.0.0', '2026.12.31'].map(
    buildNumber,
  )
  // Dropping duplicates and sorting must change nothing, so equal numbers fail as well as falling
  // ones.
  expect(builds).toEqual([...new Set(builds)].sort((one, next) => one - next))
  expect(Math.max(...builds)).toBeLessThanOrEqual(2_100_000_000)
})

it('gives the iPhone an icon without transparency, which the store would refuse', () => {
  const icon = readFileSync('scripts/phones/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png')
  // In a PNG the colour type follows the 8-byte signature, the chunk's length and name, width,
  // height and bit depth: 8 + 8 + 8 + 1 = 25.
  const colourType = icon[25]
  expect(colourType, 'RGB is 2, RGBA is 6').toBe(2)
})
