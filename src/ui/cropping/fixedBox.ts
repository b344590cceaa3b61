import type { CutOut, Place, Size } from './cutOut'

/** A picture under a box of fixed size, in layout pixels. */
export interface FixedCrop {
  screen: Size
  /** As laid out, before it grows and turns about its centre. */
  picture: Place & Size
  zoom: number
  /** Clockwise, in quarters. */
  turns: number
  box: Place & Size
}

const margin = 8
const buttonBar = 48
const boxTop = 260
const boxShape = 757 / 1275

export function layOut(natural: Size, screen: Size): FixedCrop {
  const width = Math.min(natural.width, screen.width)
  const height = (natural.height * width) / natural.width
  const x = (screen.width - width) / 2
  return kept({
    screen,
    picture: { x, y: (screen.height - buttonBar - height) / 2, width, height },
    zoom: 1,
    turns: 0,
    box: {
      x: x + margin,
      y: boxTop,
      width: Math.max(1, width - 2 * margin),
      height: screen.width * boxShape,
    },
  })
}

/** Where the box does not fit, it stays at the upper or left end. */
const held = (value: number, first: number, last: number) => Math.max(first, Math.min(value, last))

/** The box, moved until it lies within `area` with a margin. */
const within = (box: FixedCrop['box'], area: Place & Size) => ({
  ...box,
  x: held(box.x, area.x + margin, area.x + area.width - margin - box.width),
  y: held(box.y, area.y + margin, area.y + area.height - margin - box.height),
})

/** A picture that has been zoomed moves freely; otherwise it takes the box along. */
const kept = (crop: FixedCrop) => (crop.zoom === 1 ? { ...crop, box: within(crop.box, crop.picture) } : crop)

export const movePicture = (crop: FixedCrop, to: Place) =>
  kept({ ...crop, picture: { ...crop.picture, ...to } })

export const moveBox = (crop: FixedCrop, to: Place) =>
  kept({ ...crop, box: within({ ...crop.box, ...to }, { x: 0, y: 0, ...crop.screen }) })

/** Two fingers have drawn apart by so many pixels, or together, since the zoom was `from`. */
export function pinch(crop: FixedCrop, from: number, apart: number): FixedCrop {
  const { width, height } = crop.picture
  const zoom = from + apart * Math.min(0.1, 1 / Math.max(width, height))
  return { ...crop, zoom: zoom > 0 ? zoom : from }
}

export const turn = (crop: FixedCrop): FixedCrop => ({ ...crop, turns: (crop.turns + 1) % 4 })

/** What lies under the box. */
export function cutOf({ picture, zoom, turns, box }: FixedCrop, density: number): CutOut {
  return {
    width: box.width,
    height: box.height,
    density,
    picture: { width: picture.width * zoom, height: picture.height * zoom, turns },
    centre: { x: picture.x + picture.width / 2 - box.x, y: picture.y + picture.height / 2 - box.y },
  }
}
