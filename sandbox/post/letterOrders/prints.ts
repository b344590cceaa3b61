import { Buffer } from 'node:buffer'
import { entitiesToUtf16 } from '../../../src/core/format/texts'
import { needs, okByCode, operations } from '../../server/operations'
import { escaped, keepText } from '../../world/files'
import { priceList } from '../letters/prices'
import { type Letter, postOrderOf } from './orders'

const perLine = 20
const perPage = 24

function linesOf(text: string) {
  const paragraphs = entitiesToUtf16(text).split(/\r?\n/)
  return paragraphs.flatMap((paragraph) => {
    const signs = [...paragraph]
    const count = Math.max(1, Math.ceil(signs.length / perLine))
    return Array.from({ length: count }, (_, at) => signs.slice(at * perLine, (at + 1) * perLine).join(''))
  })
}

function page(lines: string[], colour: string, font: string) {
  const text = lines.map(
    (line, at) => `<text x="70" y="${120 + at * 42}" xml:space="preserve">${escaped(line)}</text>`,
  )
  const rules = lines.map((_, at) => `<path d="M60 ${132 + at * 42}h630" stroke="#e9e2d5"/>`)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 1180" width="750" height="1180"><rect width="100%" height="100%" fill="#fffdf8"/>${rules.join('')}<g font-size="30" font-family="${font}" fill="${colour}">${text.join('')}</g></svg>`
}

/** The letter as it comes from the printer, or from the pen. */
function printed(server: string, { emailContent, emailTemplateId, orderWrite }: Letter) {
  const lines = linesOf(emailContent)
  const colour = priceList.templates.find(({ id }) => id === emailTemplateId)?.templateColor ?? '#333'
  const font = orderWrite === '2' ? 'KaiTi, cursive' : 'sans-serif'
  return Array.from({ length: Math.ceil(lines.length / perPage) }, (_, at) => {
    const drawing = page(lines.slice(at * perPage, (at + 1) * perPage), colour, font)
    return keepText(server, `data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`)
      .absolutePath
  })
}

export default operations({
  tolook_detail: needs('id', ({ caller, data, server }) => {
    const { letter } = postOrderOf(caller, data.id)
    const pages = !letter
      ? []
      : letter.orderWrite === '1'
        ? letter.pages.map(({ photoAbUrl }) => photoAbUrl)
        : printed(server, letter)
    return okByCode({
      tmEmailOrderPhotos: letter?.photos.map(({ photoAbUrl }) => ({ absImgUrl: photoAbUrl })) ?? [],
      tmEmailOrderResources: pages.map((absPhotoUrl) => ({ absPhotoUrl })),
    })
  }),
})
