import { download } from '@/core/server'
import { asBase64 } from '@/platform/base64'
import { pictureOf } from '@/platform/photos'
import { settings } from '@/settings'
import { drawPicture, drawText } from '@/ui'
import type { CountdownCard } from '../card'
import { type Box, size, type Template, type TextBlock } from './templates'

/** Pixels for each unit of the board. */
const sharpness = 2

/** As the canvas of a phone may give out: it keeps what was drawn with a picture of another server. */
const downloaded = async (name: string) =>
  pictureOf(await download(settings.posterPictures.replace('*', name)))

/** Its lower corners lie beneath the template's picture. */
function drawStrip(
  paper: CanvasRenderingContext2D,
  { top, left, width, height, color }: Box & { color: string },
) {
  const round = 28
  Object.assign(paper, { fillStyle: color, strokeStyle: color, lineJoin: 'round', lineWidth: round })
  const inner = [left + round / 2, top + round / 2, width - round, height - round] as const
  paper.fillRect(...inner)
  paper.strokeRect(...inner)
}

function write(paper: CanvasRenderingContext2D, block: TextBlock) {
  const { text, top, color, left = 0, width = size.width, fontSize = 28, textAlign = 'center' } = block
  const { lineHeight = fontSize, maxLines = 1, unit } = block
  const fontOf = (pixels: number) => `${pixels}px ${getComputedStyle(document.body).fontFamily}`
  Object.assign(paper, { fillStyle: color, font: fontOf(fontSize), textAlign, textBaseline: 'middle' })
  const x = textAlign === 'left' ? left : left + width / 2
  const y = top + lineHeight / 2
  drawText(paper, text, { x, y, width, lineHeight, lines: maxLines })
  if (!unit) return
  const end = x + paper.measureText(text).width / 2
  Object.assign(paper, { font: fontOf(32), textAlign: 'left' })
  paper.fillText(unit, end + 8, y + fontSize / 4)
}

/** A day in one of the templates, as the data URL of a picture. */
export async function drawPoster(card: CountdownCard, { id, board }: Template) {
  const picture = await downloaded(id)
  const { background, strip, picture: place, texts } = board(card)
  const pixels = { width: size.width * sharpness, height: size.height * sharpness }
  const file = await drawPicture(pixels, 'poster.jpg', 0.8, (paper) => {
    paper.scale(sharpness, sharpness)
    if (background) {
      paper.fillStyle = background
      paper.fillRect(0, 0, size.width, size.height)
    }
    if (strip) drawStrip(paper, strip)
    paper.drawImage(picture, place.left, place.top, place.width, place.height)
    for (const text of texts) write(paper, text)
  })
  return `data:image/jpeg;base64,${await asBase64(file)}`
}
