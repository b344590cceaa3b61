import { signsOf } from '@/core/format'

/** `x` is where the paper aligns its texts: their beginning, or their middle. `y` is the middle of the first line. */
export interface TextPlace {
  x: number
  y: number
  width: number
  lineHeight: number
  /** What does not fit into so many lines is left out. */
  lines: number
}

/** The lines of a text as they are printed: the sign that would reach the edge begins the next one. */
export function linesOf(text: string, widthOf: (sign: string) => number, maxWidth: number) {
  const lines = ['']
  let width = 0
  for (const sign of signsOf(text)) {
    const own = sign === '\n' ? 0 : widthOf(/[“”]/.test(sign) ? '我' : sign)
    width += own
    if (sign === '\n' || width >= maxWidth) {
      lines.push('')
      width = own
    }
    if (sign !== '\n') lines[lines.length - 1] += sign
  }
  return lines
}

export const linesOn = (paper: CanvasRenderingContext2D, text: string, maxWidth: number) =>
  linesOf(text, (sign) => paper.measureText(sign).width, maxWidth)

export function drawText(paper: CanvasRenderingContext2D, text: string, place: TextPlace) {
  const { x, y, width, lineHeight, lines } = place
  linesOn(paper, text, width)
    .slice(0, lines)
    .forEach((line, row) => {
      paper.fillText(line, x, y + row * lineHeight)
    })
}
