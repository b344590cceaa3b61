import { canvasFile } from '@/platform/photos'

/** A printed card in pixels, upright. */
export const printed = { width: 979, height: 1584 }

/** Draws one side of a card on white. */
export async function printSide(draw: (paper: CanvasRenderingContext2D) => void) {
  const canvas = Object.assign(document.createElement('canvas'), { ...printed, hidden: true })
  // Outside the page it knows no language, and may write Chinese in Japanese characters.
  document.body.append(canvas)
  try {
    const paper = canvas.getContext('2d')
    if (!paper) throw new Error('图片处理失败')
    paper.imageSmoothingQuality = 'high'
    paper.fillStyle = '#fff'
    paper.fillRect(0, 0, printed.width, printed.height)
    draw(paper)
    return await canvasFile(canvas, 'postcard.jpg', 1)
  } finally {
    canvas.remove()
    // iPhones would keep its memory for a while.
    canvas.width = 0
  }
}
