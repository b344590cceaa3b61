/*
 * Compares `toGcj02` with known positions to six decimals of a degree, about a tenth of a metre;
 * Paris lies outside the bounds and must come back unchanged.
 */
import { expect, it } from 'vitest'
import { toGcj02 } from './chinaMaps'

it.each([
  ['Shanghai', 121.5272106, 31.1774276, 121.531541859215, 31.17530398364597],
  ['Shenzhen', 113.912316, 22.543847, 113.9171764808363, 22.540796131694766],
  ['Beijing', 116.377817, 39.911954, 116.38404722455657, 39.91334545536069],
  ['Paris, which maps show where it is', 2.35, 48.85, 2.35, 48.85],
])('shifts %s', (_, longitude, latitude, mapLongitude, mapLatitude) => {
  const onMap = toGcj02({ longitude, latitude })
  expect(onMap.longitude).toBeCloseTo(mapLongitude, 6)
  expect(onMap.latitude).toBeCloseTo(mapLatitude, 6)
})
