/*
 * Measures a greeting and draws the back of a card, both with the same font and width, so that the
 * lines counted while typing are those that get printed. Measuring uses one canvas kept for all
 * calls; drawing waits for picture and quotation marks, then works in the units of the layout.
 */
import { loadPicture } from '@/platform/photos'
import { drawText, linesOn, type TextPlace } from '@/ui'
import { printed, printSide } from '../printSide'
import { cardFont, quotesArrived } from './cardFont'
import { date, fontSize, greeting, rules, signature, size } from './layout'

const font = () => `${fontSize}px ${cardFont()}`

let ruler: CanvasRenderingContext2D | null

/** How many lines the greeting takes on paper. */
export function linesOfGreeting(text: string) {
  ruler ??= document.createElement('canvas').getContext('2d')
  // Without a canvas nothing can be measured, and 0 lines pass any check for too many.
  if (!ruler) return 0
  ruler.font = font()
  return linesOn(ruler, text, greeting.width).length
}

function drawLine(paper: CanvasRenderingContext2D, { x, y, width }: Pick<TextPlace, 'x' | 'y' | 'width'>) {
  paper.beginPath()
  paper.moveTo(x, y)
  paper.lineTo(x + width, y)
  paper.lineWidth = 2
  paper.strokeStyle = '#e6e6e6'
  paper.stroke()
}

interface BackTexts {
  text: string
  signature: string
  date: string
}

/** `background` is the address of a downloaded picture: with any other, a phone may not give out what was drawn. */
export async function composeBack(background: string, texts: BackTexts) {
  // quotesArrived never rejects, so only the picture can make this fail.
  const [picture] = await Promise.all([loadPicture(background), quotesArrived])
  return printSide((paper) => {
    // Comes before all drawing: from here on, places and font size are in layout units, 602 to the
    // card's width.
    paper.scale(printed.width / size.width, printed.height / size.height)
    // The picture covers the whole card, so the words and rules have to follow it.
    paper.drawImage(picture, 0, 0, size.width, size.height)
    paper.font = font()
    paper.fillStyle = '#222222'
    paper.textBaseline = 'middle'
    drawText(paper, texts.text, greeting)
    drawText(paper, texts.signature, signature)
    drawText(paper, texts.date, date)
    for (const rule of rules) drawLine(paper, rule)
  })
}
