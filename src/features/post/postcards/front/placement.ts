import type { PhotoPlacement } from '@/core/store'

export interface Point {
  x: number
  y: number
}

/** The frame's box. Everything is counted in it, however large a phone shows it. */
const [long, short] = [345, 213]
const scales = { least: 0.2, most: 3 }

/** In the middle of the frame that has the photo's shape. */
export function centred(imageWidth: number, imageHeight: number): PhotoPlacement {
  const [bgWidth, bgHeight] = imageWidth >= imageHeight ? [long, short] : [short, long]
  return {
    bgWidth,
    bgHeight,
    scale: 1,
    top: (bgHeight - imageHeight) / 2,
    left: (bgWidth - imageWidth) / 2,
    angle: 0,
    oScale: 1,
    imageWidth,
    imageHeight,
  }
}

/** Older orders have the whole photo beside the size of a part of it. Whole pixels alone make no other photo. */
export function inProportion(placement: PhotoPlacement, photo: { width: number; height: number }) {
  const imageHeight = (placement.imageWidth * photo.height) / photo.width
  if (Math.abs(imageHeight - placement.imageHeight) < 1) return placement
  return { ...placement, imageHeight, top: placement.top + (placement.imageHeight - imageHeight) / 2 }
}

export const isWide = ({ bgWidth = long, bgHeight = short }: Partial<PhotoPlacement>) => bgWidth > bgHeight

export const centreOf = ({ left, top, imageWidth, imageHeight }: PhotoPlacement): Point => ({
  x: left + imageWidth / 2,
  y: top + imageHeight / 2,
})

export const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Where a handle stands: at the upper left (-1) or lower right (1) corner, and in sight when that lies outside. */
export function handleAt(placement: PhotoPlacement, corner: -1 | 1): Point {
  const { bgWidth, bgHeight, imageWidth, imageHeight, scale, angle } = placement
  const centre = centreOf(placement)
  const [across, down] = [(corner * scale * imageWidth) / 2, (corner * scale * imageHeight) / 2]
  const [cos, sin] = [Math.cos(radians(angle)), Math.sin(radians(angle))]
  const held = (value: number, last: number) => Math.min(Math.max(value, 0), last)
  return {
    x: held(centre.x + across * cos - down * sin, bgWidth),
    y: held(centre.y + across * sin + down * cos, bgHeight),
  }
}

/** How the photo lies once the finger that holds it has come to another place. */
export type Follow = (finger: Point) => PhotoPlacement

export const drag =
  (start: PhotoPlacement, from: Point): Follow =>
  ({ x, y }) => ({ ...start, left: start.left + x - from.x, top: start.top + y - from.y })

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y)

function scaled(start: PhotoPlacement, times: number) {
  const scale = Math.min(Math.max(start.scale * times, scales.least), scales.most)
  return { ...start, scale, oScale: 1 / scale }
}

/** A finger at the handle scales the photo and turns it, both about its centre. */
export function turn(start: PhotoPlacement, from: Point): Follow {
  const centre = centreOf(start)
  /** Clockwise from straight up, in degrees. */
  const bearing = ({ x, y }: Point) => (Math.atan2(x - centre.x, centre.y - y) * 180) / Math.PI
  let { angle } = start
  return (finger) => {
    // On the centre itself a finger points nowhere.
    if (distance(finger, centre)) angle = start.angle + bearing(finger) - bearing(from)
    return { ...scaled(start, distance(finger, centre) / Math.max(distance(from, centre), 1)), angle }
  }
}

/** One of two fingers moves. They scale the photo and take it along, but do not turn it: few hands are that steady. */
export function pinch(start: PhotoPlacement, from: Point, other: Point): Follow {
  const centre = centreOf(start)
  return (finger) => {
    const placed = scaled(start, distance(finger, other) / Math.max(distance(from, other), 1))
    const times = placed.scale / start.scale
    /** What lay in the middle between them stays there. */
    const along = (axis: 'x' | 'y') =>
      (finger[axis] + other[axis]) / 2 + (centre[axis] - (from[axis] + other[axis]) / 2) * times
    return {
      ...placed,
      left: along('x') - start.imageWidth / 2,
      top: along('y') - start.imageHeight / 2,
    }
  }
}
