import { element } from './sheet'

/** As the browser's camera or a drawing has left it on the canvas. */
export const photoFile = (canvas: HTMLCanvasElement, name: string) =>
  new Promise<File>((resolve, reject) =>
    canvas.toBlob(
      (bytes) =>
        bytes ? resolve(new File([bytes], name, { type: bytes.type })) : reject(new Error('拍照失败')),
      'image/jpeg',
      0.9,
    ),
  )

/** Stands in for a photo of some people. Its name tells the simulated face count what it shows. */
export const faces = (count: number) => photoFile(portrait(count, '#cfe0f5'), `faces-${count}.jpg`)

export function portrait(count: number, ground: string) {
  const { canvas, draw } = paper(600, 800, ground)
  const disc = (x: number, y: number, size: number, colour: string) => {
    draw.fillStyle = colour
    draw.beginPath()
    draw.arc(x, y, size, 0, 7)
    draw.fill()
  }
  for (let face = 1; face <= count; face++) {
    const x = (600 * face) / (count + 1)
    disc(x, 720, 210, '#5b7fb5')
    disc(x, 372, 126, '#4a3b30')
    disc(x, 400, 120, '#f0c9a6')
    disc(x, 440, 34, '#b5654f')
    disc(x, 424, 40, '#f0c9a6')
    disc(x - 40, 380, 12, '#33281f')
    disc(x + 40, 380, 12, '#33281f')
  }
  return canvas
}

/** Stands in for a photo of a document. */
export function documentPicture(title: string) {
  const { canvas, draw } = paper(856, 540, '#e3edf7')
  draw.fillStyle = '#33465c'
  draw.font = 'bold 48px sans-serif'
  draw.textAlign = 'center'
  draw.fillText(title, 428, 250)
  draw.fillText('示例 · 无效', 428, 330)
  return photoFile(canvas, 'document.jpg')
}

function paper(width: number, height: number, colour: string) {
  const canvas = element('canvas')
  Object.assign(canvas, { width, height })
  const draw = canvas.getContext('2d')!
  draw.fillStyle = colour
  draw.fillRect(0, 0, width, height)
  return { canvas, draw }
}
