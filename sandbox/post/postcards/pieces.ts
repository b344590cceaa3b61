/*
 * Builds SVG fragments as strings: small ornaments, and landscapes for the lower edge of a
 * picture. No function here writes the outer svg element, so the caller places each result inside
 * its own drawing. The ornaments are drawn around 0,0 and can therefore be moved, turned and
 * scaled with one transform, as the meadow does with its blossoms. The landscapes take the size of
 * the picture and measure upwards from its lower edge. Markup that comes later lies on top, so the
 * order of the shapes matters throughout.
 */
import { repeat } from '../letters/papers'

/**
 * Turns copies of one petal about 0,0 in equal steps: a count of 5 gives 0, 72, 144, 216 and 288
 * degrees. The petal must be drawn outwards from 0,0, or the ring has a hole or a tangle in its
 * middle.
 */
const petals = (count: number, petal: string) =>
  repeat(count, (at) => `<g transform="rotate(${(at * 360) / count})">${petal}</g>`)

/** Small drawings around their own middle, some 50 units wide, in a colour that is given. */
export const pieces = {
  // Both rings use the same five angles, so each white stamen lies along the middle of its petal.
  // The circle comes last to cover the point where they all meet.
  blossom: (colour: string) =>
    `<g fill="${colour}">${petals(5, '<path d="M0 0c-12-8-12-24 0-25c12 1 12 17 0 25z"/>')}</g>${petals(5, '<path d="M0 0v-11" stroke="#fff" stroke-opacity=".8" stroke-width="1.3"/><circle cy="-12" r="1.6" fill="#fff3c4"/>')}<circle r="4" fill="#ffe08a"/>`,
  daisy: (colour: string) =>
    `<g fill="${colour}">${petals(12, '<ellipse cy="-16" rx="4" ry="10"/>')}</g><circle r="8" fill="#a8672c"/><circle r="5" fill="#c58442"/>`,
  leaf: (colour: string) =>
    `<path d="M-20 18C-22-8 0-24 24-22C24 2 8 22-20 18z" fill="${colour}"/><path d="M-24 22C-8 8 4-4 16-15M-6 6l-2-14M2-1l14 1" stroke="#fff" stroke-opacity=".65" stroke-width="1.6" fill="none"/>`,
  lantern: (colour: string) =>
    `<path d="M0-34v12M0 20v20M-4 22v12M4 22v12" stroke="#e0a23b" stroke-width="2"/><ellipse rx="24" ry="20" fill="${colour}"/><path d="M-11-18q-8 18 0 36M0-20v40M11-18q8 18 0 36" stroke="#ffd98a" stroke-width="1.4" fill="none"/><path d="M-10-22h20v5h-20zM-10 17h20v5h-20z" fill="#f0b64d"/>`,
  heart: (colour: string) =>
    `<path d="M0 22C-34-2-22-25-7-20Q-1-18 0-11Q1-18 7-20C22-25 34-2 0 22z" fill="${colour}"/><path d="M-15-8q1-6 6-7" stroke="#fff" stroke-opacity=".8" stroke-width="3" stroke-linecap="round" fill="none"/>`,
  star: (colour: string) =>
    `<path d="M0-24C3-6 6-3 24 0C6 3 3 6 0 24C-3 6-6 3-24 0C-6-3-3-6 0-24z" fill="${colour}"/>`,
  snow: (colour: string) =>
    `<g stroke="${colour}" stroke-width="2.6" stroke-linecap="round" fill="none">${petals(6, '<path d="M0 0v-23M0-14l-6-5M0-14l6-5"/>')}</g>`,
  balloon: (colour: string) =>
    `<path d="M0 20q-7 10 2 20" stroke="#b9a58d" stroke-width="1.6" fill="none"/><path d="M0 20C-14 14-20-2-17-12A17 17 0 0 1 17-12C20-2 14 14 0 20z" fill="${colour}"/><path d="M-10-11q1-8 8-10" stroke="#fff" stroke-opacity=".8" stroke-width="3" stroke-linecap="round" fill="none"/>`,
  cloud: (colour: string) =>
    `<path d="M-26 12a10 10 0 0 1 3-19a15 15 0 0 1 27-6a12 12 0 0 1 20 9a8 8 0 0 1 2 16z" fill="${colour}"/><path d="M-12 3q2-9 10-7t4 9" stroke="#fff" stroke-opacity=".9" stroke-width="2" fill="none"/>`,
  swallow: (colour: string) =>
    `<path d="M-28-12Q-10-16 0-2Q12-20 30-20Q16-8 10 6Q4 16-8 14L-26 24L-14 10Q-6 0-28-12z" fill="${colour}"/><circle cx="4" cy="4" r="1.6" fill="#fff"/>`,
  // The turns are also the stacking order: the outermost petals first, the upright one last and in
  // front. They turn about 0,14, the foot of the petal, so that they fan out from one point.
  lotus: (colour: string) =>
    `<g fill="${colour}" stroke="#fff" stroke-opacity=".7">${[-64, 64, -34, 34, 0].map((turn) => `<path d="M0 14C-13 2-9-16 0-24C9-16 13 2 0 14z" transform="rotate(${turn} 0 14)"/>`).join('')}</g>`,
}
export type Piece = keyof typeof pieces

/** What stands along the lower edge of a picture; the first colour is the lightest. */
export const feet = {
  // Three ridges from back to front, starting 78, 50 and 22 above the lower edge. The two shares
  // of the width in each path add up to 1 (0.42 + 0.58), so each ridge ends at the right edge. A
  // missing colour repeats the one before it, but at least one must be given.
  hills: (width: number, height: number, [far, middle = far, near = middle]: string[]) =>
    `<path d="M0 ${height - 78}q${width * 0.2} -56 ${width * 0.42} -8t${width * 0.58} -22V${height}H0z" fill="${far}"/>
<path d="M0 ${height - 50}q${width * 0.3} -40 ${width * 0.55} 4t${width * 0.45} -22V${height}H0z" fill="${middle}"/>
<path d="M0 ${height - 22}q${width * 0.25} -26 ${width * 0.5} -8t${width * 0.5} -10V${height}H0z" fill="${near}"/>`,
  waves: (width: number, height: number, colours: string[]) =>
    colours
      .map((colour, row) => {
        const crests = repeat(12, () => `q${width / 24} -16 ${width / 12} 0`)
        // Twelve crests span the width exactly, while each row starts 14 further left than the one
        // before. The extra 40 makes up for that shift: row 2 starts at -28 and still ends 12
        // beyond the right edge.
        return `<path d="M${-row * 14} ${height - 66 + row * 20}${crests}h40V${height}H${-row * 14}z" fill="${colour}"/>`
      })
      .join(''),
  // The colours are for windows, walls and roofs, in that order. The house middles lie at 0.1, 0.3
  // up to 0.9 of the width, and the list of heights needs one entry for each house. The closing
  // strip is 36 high and the houses stand at 34, so it hides their feet.
  houses: (width: number, height: number, [light, wall = light, roof = wall]: string[]) =>
    `<path d="M0 ${height - 34}q${width / 2} -34 ${width} 0V${height}H0z" fill="${roof}" opacity=".35"/>${repeat(
      5,
      (at) => {
        const tall = [54, 40, 62, 44, 56][at]!
        return `<g transform="translate(${width * (0.1 + at * 0.2)} ${height - 34})"><path d="M-24 0v${-tall}h48V0z" fill="${wall}"/><path d="M-31 ${-tall}L0 ${-tall - 24}L31 ${-tall}z" fill="${roof}"/><path d="M-12 ${12 - tall}h10v13h-10zM4 ${12 - tall}h10v13h-10z" fill="${light}"/></g>`
      },
    )}<path d="M0 ${height - 36}h${width}V${height}H0z" fill="${wall}"/>`,
  // Nine stalks from 0.06 to 0.94 of the width, their tops 58, 71 or 84 above the lower edge in
  // turn. Odd stalks take the first colour and even ones the second.
  meadow: (width: number, height: number, [first, second = first, grass = second]: string[]) =>
    `<path d="M0 ${height - 30}q${width / 2} -22 ${width} 0V${height}H0z" fill="${grass}"/>${repeat(
      9,
      (at) => {
        const x = width * (0.06 + at * 0.11)
        const y = height - 58 - (at % 3) * 13
        return `<path d="M${x} ${height - 30}V${y}" stroke="${grass}" stroke-width="3"/><g transform="translate(${x} ${y}) scale(.6)">${pieces.blossom(at % 2 ? first! : second!)}</g>`
      },
    )}`,
}
export type Foot = keyof typeof feet
