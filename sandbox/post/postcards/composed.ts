/*
 * Puts together the two sides of a postcard as SVG of one printed size. The front is a photo under
 * a frame, the back a background with rules and words. Both are laid out in the smaller units of
 * the app or the template and scaled up at the end by an outer group, so positions inside never
 * refer to the printed size.
 */
import type { PhotoPlacement } from '../../../src/core/store'
import { escaped, fileAt } from '../../world/files'
import { sizes } from './frames'

/** As large as the app sends both sides. */
const printed = { width: 979, height: 1584 }

const card = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${printed.width} ${printed.height}" width="${printed.width}" height="${printed.height}"><rect width="100%" height="100%" fill="#fff"/>${content}</svg>`

export function image(address: string, x: number, y: number, width: number, height: number) {
  // The address must belong to a file that is already kept; otherwise there is nothing to take
  // apart and this throws. Its data goes into the drawing itself.
  const { type, base64 } = fileAt(address)!
  return `<image href="data:${type};base64,${base64}" x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="none"/>`
}

/** Photo and frame; a landscape front is turned clockwise by a quarter. */
export function composeFront(photo: string, frame: string, place: PhotoPlacement) {
  const { bgWidth, bgHeight, left, top, imageWidth, imageHeight, scale, angle } = place
  // The origin moves to the middle of the photo and the photo is drawn from minus half its size,
  // so turning and scaling leave the middle in place.
  const middle = `translate(${left + imageWidth / 2} ${top + imageHeight / 2})`
  const photoBox = image(photo, -imageWidth / 2, -imageHeight / 2, imageWidth, imageHeight)
  // The frame comes second, so it covers the edges of the photo, which shows through the window.
  const content = `<g transform="${middle} rotate(${angle}) scale(${scale})">${photoBox}</g>${image(frame, 0, 0, bgWidth, bgHeight)}`
  const turned = bgWidth > bgHeight
  // A turned front fills the card with its sides swapped: 345 × 213 is scaled by 1584 / 345 and
  // 979 / 213, about 4.59 and 4.60.
  const [across, down] = turned ? [printed.height, printed.width] : [printed.width, printed.height]
  const fitted = `scale(${across / bgWidth} ${down / bgHeight})`
  // A quarter turn around the corner throws the drawing to the left of the card; the shift by the
  // card's width brings it back.
  return card(
    `<g transform="${turned ? `translate(${printed.width} 0) rotate(90) ` : ''}${fitted}">${content}</g>`,
  )
}

const perLine = 21

/** Greeting, signature and date on their lines. */
export function composeBack(background: string, greeting: string, signature: string, date: string) {
  const { width, height } = sizes.back
  // 45 characters give lines of 21, 21 and 3. The dot stops at a line break, so a new line in the
  // greeting starts a new row, and an empty greeting matches nothing and gives no rows.
  const lines = greeting.match(new RegExp(`.{1,${perLine}}`, 'g')) ?? []
  const rows = [
    ...lines.map((text, at) => ({ text, x: 40, y: 230 + at * 50 })),
    { text: signature, x: 307, y: 778 },
    { text: date, x: 307, y: 830 },
  ]
  // Eleven long rules from 240 to 740 for the greeting, then two short ones at 790 and 840 under
  // signature and date.
  const rules = Array.from({ length: 13 }, (_, at) => (at < 11 ? [40, 522] : [307, 255]))
    .map(([x, length], at) => `<path d="M${x} ${240 + at * 50}h${length}"/>`)
    .join('')
  const text = rows.map(({ text, x, y }) => `<text x="${x}" y="${y}">${escaped(text)}</text>`).join('')
  return card(
    `<g transform="scale(${printed.width / width} ${printed.height / height})">${image(background, 0, 0, width, height)}<g stroke="#e6e6e6" stroke-width="2">${rules}</g><g font-size="24" font-family="sans-serif" fill="#222">${text}</g></g>`,
  )
}
