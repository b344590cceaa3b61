/*
 * Prepares the postcard notice: a sample picture showing both sides of a demo card, and the text
 * that is shown beneath it. The two are joined only by the file name `postcard-sample.svg`.
 */
import { onFirstDay } from '../../server/state'
import { addAgreements } from '../../world/agreements'
import { keepDrawing } from '../../world/files'
import { paragraphs } from '../../world/markup'
import { image } from './composed'
import { demoCard } from './demoCard'

onFirstDay('postcard sample', () => {
  const card = demoCard('postcard-sample', {
    photo: 'spring',
    template: 'card-2-1',
    greeting: '桃花开了，春天来了。愿你心里也有春天。',
  })
  // Each side is turned around its own middle. The dark shape behind it reaches 4 units further
  // right and down, which makes the shadow.
  const side = (address: string, x: number, turn: number) =>
    `<g transform="translate(${x} 215) rotate(${turn})"><rect x="-108" y="-174" width="222" height="356" fill="#6b4a2b" opacity=".18"/>${image(address, -110, -178, 220, 356)}</g>`
  // The back is drawn first, so the front lies over it where they overlap: their middles are 215
  // apart and each is 220 wide.
  keepDrawing(
    'postcard-sample.svg',
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 690 430" width="690" height="430"><rect width="100%" height="100%" rx="24" fill="#fdf0e3"/>${side(card.pdfUrl, 455, 6)}${side(card.tmEmailOrderPhotoList[0]!.photoUrl, 240, -5)}</svg>`,
  )
})

const words = `选一张照片，配上喜欢的相框，再写几句祝福，就是一张明信片。
请选择清晰、得体的生活照。
我们会印好并寄出，寄出后可在订单中查看进度。
不符合单位规定的明信片会被退回，费用原路退还。`

addAgreements({
  24: (server) =>
    `<img src="${server}files/postcard-sample.svg" alt="明信片的正面和背面">${paragraphs(words)}`,
})
