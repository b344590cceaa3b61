/*
 * Checks the geometry of a photo in its frame: where it starts, and how one or two fingers move,
 * turn and scale it. Gestures are tried as they are used: a call with the starting points gives a
 * function that takes each new point of the finger. Most cases share one photo of 80 by 60, whose
 * numbers can be followed by hand.
 */
import { expect, it } from 'vitest'
import { centred, centreOf, drag, handleAt, inProportion, type Point, pinch, turn } from './placement'

it.each([
  [200, 150, { bgWidth: 345, bgHeight: 213, left: 72.5, top: 31.5 }],
  [150, 200, { bgWidth: 213, bgHeight: 345, left: 31.5, top: 72.5 }],
  [100, 100, { bgWidth: 345, bgHeight: 213 }],
])('a photo of %i by %i comes into the middle of the frame that has its shape', (width, height, placed) => {
  expect(centred(width, height)).toMatchObject(placed)
})

// Its centre lies at 172.5, 106.5, and its corner 50 from there.
const photo = centred(80, 60)
const corner = { x: 212.5, y: 136.5 }
/** Where a finger comes that draws the corner outwards so many times. */
const drawn = (times: number) => ({ x: 172.5 + 40 * times, y: 106.5 + 30 * times })

// The scale stays between 0.2 and 3, even for a finger right on the centre, where the distance is
// 0 and there is no direction.
it.each([
  [2, 2],
  [3, 3],
  [9, 3],
  [0.1, 0.2],
  [0, 0.2],
])('a corner drawn to %d times its distance scales the photo to %d, and does not turn it', (times, scale) => {
  const { angle, ...placed } = turn(photo, corner)(drawn(times))
  expect(placed).toMatchObject({ scale, oScale: 1 / scale })
  expect(angle).toBeCloseTo(0)
})

it('a finger that circles the photo turns it once and brings it back, also when it was scaled before', () => {
  const large = turn(photo, corner)(drawn(2))
  const follow = turn(large, drawn(2))
  // All four points lie 100 from the centre, a quarter turn apart, so the scale must stay 2.
  const quarters = [
    [112.5, 186.5],
    [92.5, 46.5],
    [232.5, 26.5],
    [252.5, 166.5],
  ].map(([x, y]) => follow({ x: x!, y: y! }))
  // Brings negative angles and full turns into 0 to 359, so that 360 and 0 count as the same.
  const turned = quarters.map(({ angle }) => Math.round(angle + 360) % 360)
  expect(turned).toEqual([90, 180, 270, 0])
  for (const { scale } of quarters) expect(scale).toBeCloseTo(2)
})

it('keeps a handle in sight when its corner is not, and follows the finger that holds it from there', () => {
  const large = { ...photo, scale: 6 }
  // At scale 6 the corner would be at 412.5, 286.5, so its handle stops at the frame's own corner.
  expect([handleAt(photo, 1), handleAt(large, 1), handleAt(large, -1)]).toEqual([
    corner,
    { x: 345, y: 213 },
    { x: 0, y: 0 },
  ])
  expect(handleAt({ ...photo, angle: 90 }, 1)).toEqual({ x: 142.5, y: 146.5 })
  const filling = { ...photo, scale: 3 }
  // The finger starts 100 from the centre, not at the real corner 150 away, and ends at 50: half
  // of 3 is 1.5.
  expect(turn(filling, { x: 172.5, y: 206.5 })({ x: 172.5, y: 156.5 }).scale).toBeCloseTo(1.5)
})

it('moves with the finger, beyond the frame, too', () => {
  expect(drag(photo, { x: 10, y: 10 })({ x: -290, y: 20 })).toMatchObject({ left: -167.5, top: 86.5 })
})

it('grows between two fingers that part, and goes along with two that move as one', () => {
  const [left, right] = [centreOf(photo), corner]
  expect(pinch(photo, right, left)(drawn(2))).toMatchObject({ scale: 2, left: 132.5, top: 76.5, angle: 0 })
  const by = ({ x, y }: Point) => ({ x: x + 8, y: y + 6 })
  // The fingers report one after the other: the first step stretches 50 to 60, scale 1.2, and the
  // second brings it back to 50. Only the shift by 8 and 6 is left.
  const along = pinch(pinch(photo, right, left)(by(right)), left, by(right))(by(left))
  for (const [part, value] of Object.entries({ scale: 1, left: 140.5, top: 82.5 }))
    expect(along[part as 'scale']).toBeCloseTo(value)
})

it('gives a whole photo its own proportions about the same centre, and leaves what was cropped', () => {
  const placed = { ...photo, angle: 30, scale: 2 }
  // The width of 80 stays and the height becomes 160, so the top moves up by 50 to keep the centre
  // at 106.5.
  expect(inProportion(placed, { width: 900, height: 1800 })).toEqual({
    ...placed,
    imageHeight: 160,
    top: 26.5,
  })
  // A photo is cropped to whole pixels.
  expect(inProportion(placed, { width: 803, height: 600 })).toEqual(placed)
})
