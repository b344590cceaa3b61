import { keepDrawing } from '../../world/files'
import { type Foot, feet, type Piece, pieces } from './pieces'

/** How the three pictures of a template look. */
export interface Look {
  /** Two colours from the top to the bottom of the frame, and one for lines and words. */
  ground: [string, string]
  ink: string
  /** Its words are light; on the back, which is always light, they take the colour of the ground. */
  isDeep?: boolean
  /** What lies in the corners, in its own colours. */
  piece: Piece
  colours: string[]
  /** What stands along the lower edge. */
  foot?: Foot
  /** The window through which the photo shows. */
  pane?: 'soft' | 'arch' | 'oval'
  words?: string
}

interface Size {
  width: number
  height: number
}

/** In the units that the app counts in. */
export const sizes = {
  portrait: { width: 426, height: 690 },
  landscape: { width: 690, height: 426 },
  back: { width: 602, height: 974 },
}

/** Large enough for the printed card, also where a drawing is turned into pixels at its own size. */
const sharpness = 2.5

const drawing = ({ width, height }: Size, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width * sharpness}" height="${height * sharpness}">${content}</svg>`

const ground = ([from, to]: Look['ground']) =>
  `<defs><linearGradient id="ground" x2=".3" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>`

function pane({ width, height }: Size, shape: Look['pane'], inset: number) {
  const [left, top, right, bottom] = [inset, inset, width - inset, height - inset - 34]
  const [across, down] = [right - left, bottom - top]
  if (shape === 'oval') {
    const radii = `${across / 2} ${down / 2}`
    return `M${left} ${top + down / 2}a${radii} 0 0 1 ${across} 0a${radii} 0 0 1 ${-across} 0z`
  }
  const round = shape === 'arch' ? Math.min(across, down) / 2 : 20
  return `M${left} ${top + round}a${round} ${round} 0 0 1 ${round} ${-round}h${across - 2 * round}a${round} ${round} 0 0 1 ${round} ${round}V${bottom - 12}a12 12 0 0 1 -12 12H${left + 12}a12 12 0 0 1 -12 -12z`
}

/** Piece by piece from a corner on: how far across, how far down, how large, how much turned. */
const cluster = [
  [36, 36, 1.25, -12],
  [84, 26, 0.8, 20],
  [26, 86, 0.75, -35],
  [122, 20, 0.45, 8],
  [18, 126, 0.45, 30],
] as const

function corner({ piece, colours }: Look, x: number, y: number, [across, down]: [1 | -1, 1 | -1], count = 5) {
  return cluster
    .slice(0, count)
    .map(([right, below, size, turn], at) => {
      const place = `translate(${x + right * across} ${y + below * down}) rotate(${turn * across}) scale(${size})`
      return `<g transform="${place}">${pieces[piece](colours[at % colours.length]!)}</g>`
    })
    .join('')
}

const words = (text: string, x: number, y: number, size: number, ink: string) =>
  `<text x="${x}" y="${y}" font-size="${size}" letter-spacing="${size / 3}" text-anchor="middle" font-family="KaiTi, STKaiti, serif" fill="${ink}">${text}</text>`

function frame(look: Look, size: Size) {
  const { width, height } = size
  const foot = look.foot ? feet[look.foot](width, height, look.colours) : ''
  return `${ground(look.ground)}<path fill-rule="evenodd" fill="url(#ground)" d="M0 0h${width}v${height}H0z${pane(size, look.pane, 30)}"/>
<path d="${pane(size, look.pane, 25)}" fill="none" stroke="${look.ink}" stroke-opacity=".45" stroke-width="1.5"/>${foot}
${corner(look, 0, 0, [1, 1])}${corner(look, width, height, [-1, -1], look.foot ? 0 : 3)}
${words(look.words ?? '', width / 2, height - 22, 24, look.ink)}`
}

/** Calm enough for a greeting that is written over it. */
function back(look: Look) {
  const { width, height } = sizes.back
  const [ink, wash] = look.isDeep ? [look.ground[1], 0.05] : [look.ink, 0.16]
  const foot = look.foot
    ? feet[look.foot](width, height, look.colours)
    : corner(look, width, height, [-1, -1], 3)
  return `<rect width="100%" height="100%" fill="#fffdf9"/>${ground(look.ground)}<rect width="100%" height="100%" fill="url(#ground)" opacity="${wash}"/>
<rect x="14" y="14" width="${width - 28}" height="${height - 28}" rx="10" fill="none" stroke="${ink}" stroke-opacity=".3" stroke-width="1.5"/>
<g opacity=".75">${corner(look, 8, 8, [1, 1])}${foot}</g>
<g transform="translate(468 44)"><rect width="88" height="108" fill="#fff" stroke="${ink}" stroke-opacity=".5" stroke-width="2" stroke-dasharray="5 4"/>
<g transform="translate(44 54) scale(1.3)">${pieces[look.piece](look.colours[0]!)}</g></g>
${words('明信片', 300, 118, 34, ink)}`
}

/** Draws the pictures of a template. */
export function drawFrames(id: string, look: Look) {
  keepDrawing(`${id}-portrait.svg`, drawing(sizes.portrait, frame(look, sizes.portrait)))
  keepDrawing(`${id}-landscape.svg`, drawing(sizes.landscape, frame(look, sizes.landscape)))
  keepDrawing(`${id}-back.svg`, drawing(sizes.back, back(look)))
}

export const framesOf = (server: string, id: string) => ({
  positiveUrl: `${server}files/${id}-portrait.svg`,
  previewUrl: `${server}files/${id}-landscape.svg`,
  backgroundUrl: `${server}files/${id}-back.svg`,
})
