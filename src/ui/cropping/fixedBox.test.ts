/*
 * Checks the sums of the fixed box as plain values, without a screen or fingers. Each step returns
 * a new crop, so `landscape` can be the start of several tests without one disturbing another.
 */
import { expect, it } from 'vitest'
import { cutOf, type FixedCrop, layOut, moveBox, movePicture, pinch, turn } from './fixedBox'

const phone = { width: 375, height: 667 }
/**
 * Scaled to 375 by 250, the picture stands at y = (667 - 48 - 250) / 2 = 184.5. The box would
 * begin at 260, but is pulled up to 184.5 + 250 - 8 - 222.6 = 203.9.
 */
const landscape = layOut({ width: 1500, height: 1000 }, phone)
const round = (values: number[]) => values.map((value) => Math.round(value * 10) / 10)
const boxOf = ({ box }: FixedCrop) => round([box.x, box.y, box.width, box.height])

it('shows a picture as wide as the screen at most, with a box of one shape inside', () => {
  const { x, y, width, height } = landscape.picture
  expect([x, y, width, height]).toEqual([0, 184.5, 375, 250])
  expect(boxOf(landscape)).toEqual([8, 203.9, 359, 222.6])
  const small = layOut({ width: 200, height: 300 }, phone)
  expect([small.picture.width, ...boxOf(small)]).toEqual([200, 95.5, 228.9, 184, 222.6])
})

it('takes the box along with the picture, but not with one that has been zoomed', () => {
  expect(boxOf(movePicture(landscape, { x: 30, y: 300 })).slice(0, 2)).toEqual([38, 308])
  expect(boxOf(movePicture(landscape, { x: -30, y: 0 })).slice(0, 2)).toEqual([-22, 19.4])
  const zoomed = pinch(landscape, 1, 100)
  expect(boxOf(movePicture(zoomed, { x: 30, y: 300 })).slice(0, 2)).toEqual([8, 203.9])
})

it('keeps the box on the screen, and still where a picture is lower than the box', () => {
  const zoomed = pinch(landscape, 1, 100)
  expect(boxOf(moveBox(zoomed, { x: -50, y: 5000 })).slice(0, 2)).toEqual([8, 436.4])
  // Only 37.5 high on the screen, so the upper limit wins: 301 + 8 = 309.
  let flat = layOut({ width: 1500, height: 150 }, phone)
  const seen = [1, 2, 3].map((step) => {
    flat = movePicture(flat, { x: 0, y: 300 + step })
    return flat.box.y
  })
  expect(seen).toEqual([309, 310, 311])
})

// A pixel adds 1/375 here. The last two would reach 0 and -0.3, so the old zoom stays.
it.each([
  [1, 37.5, 1.1],
  [1, -37.5, 0.9],
  [1, -375, 1],
  [0.5, -300, 0.5],
])('from a zoom of %d, fingers that move %d pixels apart zoom to %d', (from, apart, zoom) => {
  expect(pinch(landscape, from, apart).zoom).toBeCloseTo(zoom)
})

it('cuts out what lies under the box, however the picture is zoomed and turned', () => {
  // The box is pushed down to 268. Its corner is then 179.5 - 375 = -195.5 across and 117 - 250 =
  // -133 down.
  const zoomed = { ...movePicture(landscape, { x: 0, y: 260 }), zoom: 2 }
  // The upper left corner of a picture twice as large lies half its size further out.
  const corner = ({ picture, centre }: ReturnType<typeof cutOf>) =>
    round([centre.x - picture.width / 2, centre.y - picture.height / 2])
  expect(corner(cutOf(zoomed, 1))).toEqual([-195.5, -133])
  expect([turn, turn, turn, turn].reduce((crop, act) => act(crop), zoomed)).toEqual(zoomed)
})
