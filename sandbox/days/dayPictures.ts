/*
 * Draws the SVG picture for one kind of day and returns it as text. A fixed look for each kind
 * gives the gradient, one repeated shape with its colours, and the landscape along the foot. The
 * shape is put at the same six places whatever the format, since places are kept as parts of the
 * width and height.
 */
import { type Foot, feet, type Piece, pieces } from '../post/postcards/pieces'
import type { DayKind } from './posters'

interface Look {
  ground: [string, string]
  piece: Piece
  /**
   * Never empty: the colours are taken by index modulo their number, and with none the shape would
   * get undefined.
   */
  colours: [string, ...string[]]
  foot: Foot
  near: string[]
}

const looks: Record<DayKind, Look> = {
  '1': {
    ground: ['#bcd8ff', '#fff0dc'],
    piece: 'heart',
    colours: ['#ff8f7c', '#ffb59f'],
    foot: 'houses',
    near: ['#ffe49a', '#f7c98a', '#c98a55'],
  },
  '2': {
    ground: ['#ffdcdc', '#fff6ec'],
    piece: 'blossom',
    colours: ['#f49ab4', '#f8bccd', '#ee7f9f'],
    foot: 'meadow',
    near: ['#f7a8b8', '#ffd27d', '#9cc382'],
  },
  '3': {
    ground: ['#c4e8ff', '#fff4d9'],
    piece: 'balloon',
    colours: ['#f59a8c', '#6fb4e6', '#f8c64f', '#8fca80'],
    foot: 'hills',
    near: ['#dff0c9', '#c4e2a6', '#a9d084'],
  },
  '4': {
    ground: ['#ffe3b5', '#fff7e4'],
    piece: 'lantern',
    colours: ['#e5533d', '#f07a4a'],
    foot: 'waves',
    near: ['#f9cf94', '#f4b777', '#ec9d62'],
  },
}

/** Across and down in parts of the picture, and how large. */
const places = [
  [0.18, 0.3, 1.5],
  [0.4, 0.18, 0.9],
  [0.62, 0.34, 1.7],
  [0.84, 0.2, 1.1],
  [0.3, 0.52, 0.8],
  [0.85, 0.54, 0.8],
] as const

/** A cover, or what lies behind a day's whole page. */
export function dayPicture(kind: DayKind, use: 'cover' | 'ground') {
  const { ground, piece, colours, foot, near } = looks[kind]
  const [width, height] = use === 'cover' ? [400, 300] : [375, 812]
  const [from, to] = ground
  // Colours go round by turns: four balloon colours over six places give 0, 1, 2, 3, 0, 1. On a
  // cover the second place lies at 160 of 400 across and 54 of 300 down.
  const drawn = places.map(
    ([across, down, size], at) =>
      `<g transform="translate(${across * width} ${down * height}) scale(${size})">${pieces[piece](colours[at % colours.length]!)}</g>`,
  )
  // Coordinates stay those of the viewBox while the stated size is double, so a cover is 800 by
  // 600. The foot comes after the shapes and therefore covers them where they meet. As a ground
  // both fade to 0.35, but the gradient keeps its full strength.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${2 * width}" height="${2 * height}">
<defs><linearGradient id="ground" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
<rect width="100%" height="100%" fill="url(#ground)"/><g opacity="${use === 'cover' ? 1 : 0.35}">${drawn.join('')}${feet[foot](width, height, near)}</g></svg>`
}
