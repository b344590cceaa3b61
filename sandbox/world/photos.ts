/*
 * Draws pictures as SVG text out of a few parts (figures, sky, tree, house) and hands them to
 * `served`, which gives the addresses. The contents of the photos are put together once, when the
 * module loads; `photoOf` and `portraitOf` wrap the SVG element around them in a function that
 * they pass along. The parts place themselves by translate and scale, and what comes later in a
 * string covers what came before, so the order within a content is its depth.
 */
import { served } from './files'

/**
 * The colours go straight into fill attributes, so they must be written as SVG understands them.
 * Leaving `long` out means short hair.
 */
interface Looks {
  skin: string
  hair: string
  clothes: string
  /** Down to the shoulders. */
  long?: boolean
}

/**
 * `satisfies` checks the entries against `Looks` and still keeps their names, from which `Person`
 * is made; an annotation with the Record type would widen them to string.
 */
const people = {
  grandmother: { skin: '#eec3a0', hair: '#d9d5cf', clothes: '#8d5a6b' },
  mother: { skin: '#f1c7a5', hair: '#4a3428', clothes: '#d9776a', long: true },
  father: { skin: '#e5b48f', hair: '#3a2e28', clothes: '#5b7c9d' },
  child: { skin: '#f6d0b1', hair: '#54392a', clothes: '#f3bd4e' },
} satisfies Record<string, Looks>
/**
 * A new entry above can be drawn at once, and a misspelt name does not compile.
 */
type Person = keyof typeof people

/** Somebody's drawing, from the middle of the face. */
function person(name: Person, x: number, y: number, size: number) {
  // The annotation is needed: without it the type is a union in which some entries have no `long`,
  // and taking it out would not compile.
  const { skin, hair, clothes, long }: Looks = people[name]
  // Long hair comes first so that it lies behind the body and the face. The body reaches 700 units
  // down so that the picture's lower edge cuts it: the child in "reunion" stands at 500 with size
  // 1.1 and would end at 1270, far below the height of 880.
  return `<g transform="translate(${x} ${y}) scale(${size})">${long ? `<path d="M-62-20q0-74 62-74t62 74v92H-62z" fill="${hair}"/>` : ''}
<path d="M-104 700V260q-6-156 74-166h60q80 10 74 166v440z" fill="${clothes}"/><path d="M-20 50h40v44q-20 26-40 0z" fill="${skin}"/><path d="M-20 66q20 14 40 0v10q-20 14-40 0z" fill="#000" opacity=".08"/>
<ellipse rx="52" ry="62" fill="${skin}"/><path d="M-56-4q-8-74 56-76t56 76q-12-34-40-42q-40 22-72 42z" fill="${hair}"/>
<path d="M-27 4q7-8 14 0M13 4q7-8 14 0M-14 30q14 13 28 0" stroke="#6b4636" stroke-width="4" stroke-linecap="round" fill="none"/>
<circle cx="-30" cy="22" r="9" fill="#f08f7c" opacity=".35"/><circle cx="30" cy="22" r="9" fill="#f08f7c" opacity=".35"/></g>`
}

/**
 * Goes first in a content, because its rectangle fills the whole picture. The gradient has a fixed
 * id, so one drawing takes one sky.
 */
const sky = (from: string, to: string) =>
  `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs><rect width="100%" height="100%" fill="url(#sky)"/>`

/** A round crown with blossoms that always fall in the same places. */
const tree = (x: number, y: number, size: number, crown: string, blossom: string) => {
  // Centre and radius of overlapping circles, measured from the foot of the trunk; negative
  // heights point up.
  const crowns = [
    [0, -250, 130],
    [-100, -190, 96],
    [104, -184, 100],
    [0, -150, 110],
  ] as const
  // Nothing here is random, so a tree looks the same at every drawing.
  const spots = Array.from({ length: 46 }, (_, at) => {
    // A spiral: 2.4 radians further for each blossom, and a distance that grows with the square
    // root, which spreads them evenly. The last one, at 45, lies about 174 out.
    const [turn, far] = [at * 2.4, 26 * Math.sqrt(at)]
    // Flattened to three quarters and lifted by 200 into the crown. Blossom 4 has distance 52 and
    // lands at -51, -207 with radius 8; the radii go round 6, 8 and 10.
    return `<circle cx="${(Math.cos(turn) * far).toFixed()}" cy="${(Math.sin(turn) * far * 0.75 - 200).toFixed()}" r="${6 + (at % 3) * 2}"/>`
  })
  // The crown hides the top of the trunk, and the blossoms lie on the crown.
  return `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-16 0q12-90-4-170h44q-18 90 0 170z" fill="#8a6244"/><g fill="${crown}">${crowns.map(([cx, cy, r]) => `<circle cx="${cx}" cy="${cy}" r="${r}"/>`).join('')}</g><g fill="${blossom}">${spots.join('')}</g></g>`
}

/**
 * The origin is the middle of the foot of the walls. In "yard" the house stands at 690, and the
 * meadow drawn after it rises to about 658 there, which hides the foot.
 */
const house = (x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-190 0v-170h380V0z" fill="#fdf3e0"/><path d="M-230-160L-160-262h320l70 102z" fill="#b5654a"/><path d="M-36 0v-118h72V0z" fill="#a8734b"/><path d="M-148-128h74v66h-74zM74-128h74v66H74z" fill="#ffdf91"/><path d="M-111-128v66M-148-95h74M111-128v66M74-95h74" stroke="#a8734b" stroke-width="6"/></g>`

/** What the demo family has put on its postcards, drawn in the proportions in which it was cut out. */
const photos = {
  yard: {
    width: 1320,
    height: 880,
    content: `${sky('#a9d4ee', '#fdeed2')}<circle cx="1080" cy="190" r="74" fill="#fff6d6"/><path d="M0 560q330-150 660-40t660-70v430H0z" fill="#b9d6a0"/>${house(860, 690, 1.25)}<path d="M0 690q660-70 1320 0v190H0z" fill="#9cc382"/>${tree(330, 760, 1.45, '#6f9f5e', '#ffc94d')}`,
  },
  reunion: {
    width: 1320,
    height: 880,
    content: `${sky('#fbe3c4', '#f6cfa4')}<path d="M90 90h360v420H90zM870 90h360v420H870z" fill="#fff4de"/><path d="M270 90v420M90 300h360M1050 90v420M870 300h360" stroke="#d6a878" stroke-width="14"/>${person('father', 545, 290, 1.35)}${person('mother', 835, 300, 1.3)}${person('grandmother', 345, 440, 1.25)}${person('child', 690, 500, 1.1)}`,
  },
  spring: {
    width: 880,
    height: 1320,
    content: `${sky('#cfe8f5', '#fff3ec')}${tree(170, 1150, 2.4, '#f6bccb', '#fff')}${tree(790, 1060, 1.8, '#f3a9bd', '#ffe9ef')}<path d="M0 1010q440-60 880 0v310H0z" fill="#b5d59a"/>${person('mother', 350, 830, 1.75)}${person('child', 610, 1010, 1.4)}`,
  },
}
/**
 * The names that `photoOf` takes follow from the entries above.
 */
export type Photo = keyof typeof photos

/** Gives the address of a photo; it holds on whatever port the stand-in runs. */
export function photoOf(name: Photo) {
  // Width and height are used twice: in the SVG and in the answer, so that both agree.
  const { width, height, content } = photos[name]
  // A function, so that the text is built when `served` calls for it.
  const drawing = () =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`
  // The prefix keeps photos apart from the portraits, which are served under the same path.
  return { address: served('/server/', `photo-${name}`, drawing), width, height }
}

/** Gives the address of somebody's portrait; it holds on whatever port the stand-in runs. */
export const portraitOf = (name: Person) =>
  served(
    '/server/',
    `portrait-${name}`,
    () =>
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 300" width="300" height="300"><rect width="100%" height="100%" fill="#cfe3ff"/>${person(name, 150, 140, 1.4)}</svg>`,
  )
