/*
 * Draws letter paper as SVG and writes letters on it. `drawPaper` puts a motif on a sheet and
 * keeps it twice, bare under the template's id and with sample words under the id with `-sample`.
 * `drawLetter` later takes the bare sheet by the same id and adds the letter to it, while
 * `paperOf` gives the addresses of both. The papers must therefore be drawn before a letter is, or
 * it comes out on a blank sheet.
 */
import { Buffer } from 'node:buffer'
import { files, keepDrawing } from '../../world/files'

/** What is drawn on a sheet, light enough to be written over. */
export type Motif = 'plain' | 'lines' | 'home' | 'child' | 'blossom'

/**
 * The motifs hold plain numbers that fit this size, such as the border of `plain`: 14 + 322 + 14
 * is 350. A new size means new numbers there too.
 */
const width = 350
const height = 520

export const repeat = (count: number, draw: (at: number) => string) =>
  Array.from({ length: count }, (_, at) => draw(at)).join('')

/** Five petals around a heart. */
const flower = (x: number, y: number, size: number, colour: string) =>
  `<g transform="translate(${x} ${y}) scale(${size})">${repeat(
    5,
    (at) => `<ellipse cy="-7" rx="4.5" ry="7" transform="rotate(${at * 72})" fill="${colour}"/>`,
  )}<circle r="3" fill="#ffd98a"/></g>`

/**
 * Each gives only the inner markup, to be wrapped by `sheet`. The hue matters to `blossom` alone.
 */
const drawings: Record<Motif, (hue: number) => string> = {
  plain: () => '<rect x="14" y="14" width="322" height="492" rx="6" fill="none" stroke="#e6dccb"/>',
  // Rules from 64.4 down to 490, 22.4 apart. `printed` sets its lines by the same step, so a
  // change here has to be made there as well.
  lines: () => repeat(20, (at) => `<path d="M26 ${64.4 + at * 22.4}h298" stroke="#c9d9ea"/>`),
  home: () => `<circle cx="272" cy="398" r="26" fill="#ffe3bd"/>
<path d="M0 452q90-46 180-16t170-18v102H0z" fill="#f3e6cf"/>
<path d="M196 520q-34-42 10-62t22-38" stroke="#fffaf1" stroke-width="13" fill="none"/>
<path d="M206 402l26-22 26 22v28h-52z" fill="#f4c9a0"/><path d="M200 404l32-28 32 28" stroke="#dd9a6a" stroke-width="5" fill="none"/>
<path d="M60 446v-22m0-8a15 17 0 1 0 .1 0z" fill="#cfe0c3" stroke="#cfe0c3" stroke-width="5"/>`,
  child: () => `<circle cx="300" cy="46" r="19" fill="#ffe08a"/>${repeat(
    8,
    (at) =>
      `<path d="M300 18v-10" stroke="#ffd45e" stroke-width="4" stroke-linecap="round" transform="rotate(${at * 45} 300 46)"/>`,
  )}
<path d="M30 470q145-150 290 0" stroke="#ffc4bd" stroke-width="7" fill="none"/><path d="M42 474q133-134 266 0" stroke="#ffe3a3" stroke-width="7" fill="none"/>
<path d="M54 478q121-118 242 0" stroke="#bfe3c6" stroke-width="7" fill="none"/>
<path d="M0 486q175-22 350 0v34H0z" fill="#dcefd3"/>${repeat(5, (at) => flower(40 + at * 68, 496, 0.9, ['#f9b5c4', '#a9cdf5'][at % 2]!))}`,
  // The hue is an angle and may go past a full turn: 470 gives the same colour as 110.
  blossom: (hue) => {
    const colour = `hsl(${hue} 70% 84%)`
    const branch = `<path d="M350 8q-70 14-112 58" stroke="hsl(${hue} 25% 76%)" stroke-width="4" fill="none"/>`
    // Across, down and size of each flower, the first group along the branch and the second on the
    // ground.
    const petals = [
      [318, 20, 1.1],
      [284, 34, 0.9],
      [252, 54, 1.2],
      [334, 48, 0.7],
    ] as const
    const fallen = [
      [30, 486, 0.8],
      [74, 500, 0.6],
      [120, 490, 0.5],
      [300, 498, 0.7],
    ] as const
    return branch + [...petals, ...fallen].map(([x, y, size]) => flower(x, y, size, colour)).join('')
  },
}

const words = `<g fill="#5b5349" font-family="serif" font-size="21"><text x="42" y="96">见字如面：</text><text x="84" y="134">家里一切都好，</text>
<text x="42" y="172">勿念。盼早日团聚。</text></g>`

/**
 * SVG paints in the order of the markup, so the background has to come before the content. Without
 * a kept aspect ratio the sheet fills whatever box it is shown in.
 */
const sheet = (
  content: string,
) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" preserveAspectRatio="none">
<rect width="100%" height="100%" fill="#fffdf8"/>${content}</svg>`

/** Draws the paper of a template, and a sample with a few words on it. */
export function drawPaper(id: string, motif: Motif, hue = 0) {
  const drawing = drawings[motif](hue)
  keepDrawing(id, sheet(drawing))
  keepDrawing(`${id}-sample`, sheet(drawing + words))
}

/** A sheet of that paper with a letter on it, in one drawing: as a picture it could load no other. */
export function drawLetter(id: string, letter: string) {
  const paper = files[id]
  // An id with no kept drawing gets an empty sheet, so the letter can still be read.
  const drawing = paper ? Buffer.from(paper.base64, 'base64').toString() : sheet('')
  // The letter goes in last and so lies above the motif. It is given by a function because in a
  // plain replacement text signs like `$&` would be taken as patterns, and a letter may contain
  // them.
  return drawing.replace('</svg>', () => `${letter}</svg>`)
}

export const paperOf = (server: string, id: string) => ({
  backgroundImg: `${server}files/${id}`,
  previewImg: `${server}files/${id}-sample`,
})
