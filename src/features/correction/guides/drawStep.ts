/*
 * Draws one step of a guide as SVG text: a frame, the page's name and a line for each row. The row
 * to be tapped is marked, and shows a switch instead of an arrow if the step has a `turn`. Names
 * enter the markup as they are, so a `<` or `&` in them would break the picture.
 */
import type { GuideStep } from './phoneGuides'

const rowHeight = 112
const head = 128
const width = 690

const arrow = '<path d="m618-14 14 14-14 14" fill="none" stroke="#75818f" stroke-width="5"/>'
const switchOf = (turn: 'on' | 'off') =>
  turn === 'on'
    ? '<rect x="556" y="-24" width="84" height="48" rx="24" fill="#1f66e0"/><circle cx="616" r="18" fill="#fff"/>'
    : '<rect x="556" y="-24" width="84" height="48" rx="24" fill="#c3ccd7"/><circle cx="580" r="18" fill="#fff"/>'

const mark = `<rect x="28" y="-50" width="634" height="100" rx="20" fill="#fff3e8" stroke="#ff9a5a" stroke-width="5"/>`

/** The phone's settings as they look on that step, as the address of a picture. */
export function drawStep({ page, rows, tap, turn }: GuideStep) {
  // Two rows give 128 + 2 * 112 + 28 = 380.
  const height = head + rows.length * rowHeight + 28
  const drawn = rows.map((row, at) => {
    const isMarked = row === tap
    // The middle of the row: 128 + 56 = 184 for the first, 296 for the second. Mark, switch and
    // arrow are drawn around y = 0, and the group's shift brings them here.
    const y = head + (at + 0.5) * rowHeight
    return `<g transform="translate(0 ${y})">${isMarked ? mark : ''}<text x="56" y="12">${row}</text>${
      isMarked && turn ? switchOf(turn) : arrow
    }</g>`
  })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" font-family="sans-serif" font-size="34" fill="#1d2733">
<rect x="3" y="3" width="${width - 6}" height="${height - 6}" rx="36" fill="#fff" stroke="#d5dee9" stroke-width="6"/>
<path d="M9 ${head - 16}h${width - 18}" stroke="#e1e8f0" stroke-width="3"/>
<path d="m62 44-18 18 18 18" fill="none" stroke="#1d2733" stroke-width="6"/>
<text x="88" y="74" font-weight="bold">${page}</text>${drawn.join('')}</svg>`
  // Without the encoding, the `#` of the first colour would begin a fragment and cut the picture
  // off.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
