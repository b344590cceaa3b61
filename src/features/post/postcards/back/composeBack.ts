import { canvasFile, loadPicture } from '@/platform/photos'
import { drawText, linesOn } from './drawText'
import { date, fontSize, greeting, type Place, rules, signature, size } from './layout'

/** In pixels. */
const printed = { width: 979, height: 1584 }

/** The pen writes in the font in which people have typed. */
function penOn(canvas: HTMLCanvasElement) {
  const paper = canvas.getContext('2d')
  if (!paper) throw new Error('图片合成失败')
  paper.font = `${fontSize}px ${getComputedStyle(document.body).fontFamily}`
  paper.fillStyle = '#222222'
  paper.textBaseline = 'middle'
  return paper
}

let ruler: CanvasRenderingContext2D | undefined

/** How many lines the greeting takes on paper. */
export function linesOfGreeting(text: string) {
  ruler ??= penOn(document.createElement('canvas'))
  return linesOn(ruler, text, greeting.width).length
}

function drawLine(paper: CanvasRenderingContext2D, { x, y, width }: Place) {
  paper.beginPath()
  paper.moveTo(x, y)
  paper.lineTo(x + width, y)
  paper.lineWidth = 2
  paper.strokeStyle = '#e6e6e6'
  paper.stroke()
}

export interface BackTexts {
  text: string
  signature: string
  date: string
}

/** `background` is the address of a downloaded picture: with any other, a phone may not give out what was drawn. */
export async function composeBack(background: string, texts: BackTexts) {
  const picture = await loadPicture(background)
  const canvas = document.createElement('canvas')
  Object.assign(canvas, printed)
  const paper = penOn(canvas)
  paper.scale(printed.width / size.width, printed.height / size.height)
  paper.drawImage(picture, 0, 0, size.width, size.height)
  drawText(paper, texts.text, greeting)
  drawText(paper, texts.signature, signature)
  drawText(paper, texts.date, date)
  for (const rule of rules) drawLine(paper, rule)
  try {
    return await canvasFile(canvas, 'back.jpg', 1)
  } finally {
    // iPhones would keep its memory for a while.
    canvas.width = 0
  }
}
