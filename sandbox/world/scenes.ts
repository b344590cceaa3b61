/*
 * Composes SVG pictures from a few lines of text, a palette and one of the app's illustrations.
 * `scene` picks a layout from `kinds`; the layout works out where the words go, and `frame` puts
 * the ground behind them. The drawing runs inside a function given to `served`, which answers with
 * the address.
 */
import letter from '../../src/ui/art/empty.svg?raw'
import family from '../../src/ui/art/family.svg?raw'
import done from '../../src/ui/art/success.svg?raw'
import clock from '../../src/ui/art/waiting.svg?raw'
import { served } from './files'

/**
 * `?raw` imports the file's text rather than an address, so `placed` can write a position and size
 * into its first svg tag.
 */
const art = { letter, family, done, clock }

export interface Scene {
  lines: string[]
  /** Smaller, below the lines. */
  note?: string
  picture: keyof typeof art
  look?: 'sky' | 'dawn' | 'blue'
}

/**
 * "from" and "to" colour the ground, the other two the writing.
 */
const looks = {
  sky: { from: '#cfe3ff', to: '#f4f7fb', text: '#1d2733', note: '#4d5a69' },
  dawn: { from: '#ffe9d6', to: '#fff8f1', text: '#7c3603', note: '#a4520f' },
  blue: { from: '#1f66e0', to: '#4aa8f5', text: '#fff', note: '#e8f1ff' },
}

/** The illustration in a frame of its own within the picture. */
const placed = (name: keyof typeof art, x: number, y: number, width: number, height: number) =>
  art[name].replace('<svg', `<svg x="${x}" y="${y}" width="${width}" height="${height}"`)

/**
 * `y` is the baseline, not the top. `more` takes further attributes as they are written; an empty
 * text leaves nothing to see.
 */
const words = (text: string, x: number, y: number, size: number, fill: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" ${more}>${text}</text>`

/**
 * Uses just the two ground colours of a look; the layouts colour their words themselves.
 */
function frame(width: number, height: number, { from, to }: (typeof looks)['sky'], content: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" font-family="sans-serif">
<defs><linearGradient id="ground" x2=".4" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
<rect width="100%" height="100%" fill="url(#ground)"/>${content}</svg>`
}

/** As wide as home. */
function banner({ lines, note = '', picture, look = 'sky' }: Scene, height: number) {
  const colours = looks[look]
  // Circle and illustration shrink with the height, while the width of 702 and the letters stay. A
  // strip of 198 has about 0.63.
  const scale = height / 312
  // The first baseline, moved up to make room for a note. At height 312, two lines stand at 134
  // and 192; with a note they stand at 110 and 168, and the note at 220.
  const top = height / 2 - lines.length * 29 + (note ? 12 : 36)
  const text = lines.map((line, at) => words(line, 44, top + at * 58, 44, colours.text, 'font-weight="700"'))
  const below = words(note, 44, top + lines.length * 58 - 6, 27, colours.note)
  const circle = `<circle cx="${702 - 112 * scale}" cy="${160 * scale}" r="${160 * scale}" fill="#fff" opacity=".35"/>`
  // The illustration ends at the right edge at any scale. The local name hides the table `art` in
  // here, but `placed` still reads the table.
  const art = placed(picture, 702 - 306 * scale, 30 * scale, 306 * scale, 248 * scale)
  return frame(702, height, colours, circle + art + text.join('') + below)
}

/** As high as a phone; its edges may be cut off, and its foot stays free for buttons. */
function poster({ lines, note = '', picture, look = 'sky' }: Scene) {
  const colours = looks[look]
  const middle = 'text-anchor="middle"'
  const text = lines.map((line, at) =>
    words(line, 375, 330 + at * 92, 68, colours.text, `${middle} font-weight="700"`),
  )
  // Two lines stand at 330 and 422 and the note at 506, above the picture, which begins at 590.
  const below = words(note, 375, 330 + lines.length * 92 - 8, 34, colours.note, middle)
  const circle = '<circle cx="375" cy="850" r="370" fill="#fff" opacity=".55"/>'
  return frame(750, 1624, colours, circle + placed(picture, 55, 590, 640, 520) + text.join('') + below)
}

/** For what lies over the middle of home. */
function panel({ lines, note = '', picture, look = 'sky' }: Scene) {
  const colours = looks[look]
  const middle = 'text-anchor="middle"'
  // Moves up by 35 for each line, so the block keeps its middle: one line stands at 155, two at
  // 120 and 190.
  const top = 190 - lines.length * 35
  const text = lines.map((line, at) =>
    words(line, 290, top + at * 70, 54, colours.text, `${middle} font-weight="700"`),
  )
  const below = words(note, 290, top + lines.length * 70 - 6, 30, colours.note, middle)
  const circle = '<circle cx="290" cy="505" r="205" fill="#fff" opacity=".55"/>'
  return frame(580, 760, colours, circle + placed(picture, 70, 330, 440, 356) + text.join('') + below)
}

/** For one of a few cards side by side. */
function tile({ lines, look = 'sky' }: Scene) {
  // Words alone, centred like those of a panel; picture and note are not drawn.
  const text = lines.map((line, at) =>
    words(
      line,
      180,
      190 - lines.length * 35 + at * 70,
      50,
      looks[look].text,
      'text-anchor="middle" font-weight="700"',
    ),
  )
  return frame(360, 300, looks[look], text.join(''))
}

/**
 * Banner and strip share one layout and differ in height.
 */
const kinds = {
  /** For the carousel of home. */
  banner: (own: Scene) => banner(own, 312),
  /** For that of a shop. */
  strip: (own: Scene) => banner(own, 198),
  poster,
  panel,
  tile,
}

/** Draws a picture in the manner of the app's own and gives the address under which it is served. */
export const scene = (server: string, kind: keyof typeof kinds, own: Scene) =>
  served(server, `${kind}-${own.lines.join('')}`, () => kinds[kind](own))

/**
 * A ground without words, as large as a panel so that the two fit together.
 */
export const envelopeGround = (server: string) =>
  served(server, 'envelope', () => {
    // The flap hangs to 400 at the sides and, by its curve, to 480 in the middle.
    const flap = '<path d="M0 0h580v400Q290 560 0 400z" fill="#d63c32"/>'
    // Red replaces the ground of the blue look; its writing colours just fill the type.
    return frame(580, 760, { ...looks.blue, from: '#c9322b', to: '#b3261f' }, flap)
  })
