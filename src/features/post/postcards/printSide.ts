import { drawPicture } from '@/ui'

/** A printed card in pixels, upright. */
export const printed = { width: 979, height: 1584 }

/** Draws one side of a card. */
export const printSide = (draw: (paper: CanvasRenderingContext2D) => void) =>
  drawPicture(printed, 'postcard.jpg', 1, draw)
