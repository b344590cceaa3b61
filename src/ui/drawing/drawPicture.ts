import { canvasFile } from '@/platform/photos'

interface Size {
  width: number
  height: number
}

/** Draws a picture of so many pixels on white. `quality` is the browser's, from 0 to 1. */
export async function drawPicture(
  size: Size,
  name: string,
  quality: number,
  draw: (paper: CanvasRenderingContext2D) => void,
) {
  const canvas = Object.assign(document.createElement('canvas'), { ...size, hidden: true })
  // Outside the page it knows no language, and may write Chinese in Japanese characters.
  document.body.append(canvas)
  try {
    const paper = canvas.getContext('2d')
    if (!paper) throw new Error('图片处理失败')
    paper.imageSmoothingQuality = 'high'
    paper.fillStyle = '#fff'
    paper.fillRect(0, 0, size.width, size.height)
    draw(paper)
    return await canvasFile(canvas, name, quality)
  } finally {
    canvas.remove()
  }
}
