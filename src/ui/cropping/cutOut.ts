import { canvasFile } from '@/platform/photos'

export interface Place {
  x: number
  y: number
}
export interface Size {
  width: number
  height: number
}

/** In whatever unit, as long as it is one; `density` tells how many pixels of the file it makes. */
export interface CutOut extends Size {
  density: number
  /** The whole picture, before it is turned about its centre by quarter turns. */
  picture: Size & { turns: number }
  /** Where that centre lies, from the upper left corner of the cut-out. */
  centre: Place
}

/**
 * A part of a picture as a file of its own, white where there is none. Nothing else is drawn, since cheap phones have
 * little memory.
 */
export async function cutOut(source: HTMLImageElement, wish: CutOut, name: string) {
  const { width, height, density, picture, centre } = wish
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(width * density))
  canvas.height = Math.max(1, Math.round(height * density))
  const paper = canvas.getContext('2d')
  if (!paper) throw new Error('图片处理失败')
  paper.imageSmoothingQuality = 'high'
  paper.scale(canvas.width / width, canvas.height / height)
  paper.fillStyle = '#fff'
  paper.fillRect(0, 0, width, height)
  paper.translate(centre.x, centre.y)
  paper.rotate((picture.turns * Math.PI) / 2)
  paper.drawImage(source, -picture.width / 2, -picture.height / 2, picture.width, picture.height)
  return canvasFile(canvas, name, 0.9)
}
