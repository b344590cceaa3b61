/*
 * Answers with the pictures of one order: its photos, and the pages of its letter. Pages of a
 * letter with `orderWrite` "1" are already stored with it and only their addresses are passed on.
 * Other letters are set anew at each request: the text is cut into lines, the lines into pages,
 * and each page is written over the paper of its template and kept as a file whose address goes
 * into the answer.
 */
import { Buffer } from 'node:buffer'
import { entitiesToUtf16 } from '../../../src/core/format/texts'
import { needs, okByCode, operations } from '../../server/operations'
import { escaped, keepText } from '../../world/files'
import { drawLetter } from '../letters/papers'
import { priceList } from '../letters/prices'
import { type Letter, postOrderOf } from './orders'

const perLine = 20
/**
 * The same number as the rules that the `lines` motif draws, so a full page ends on the last rule.
 */
const perPage = 20

function linesOf(text: string) {
  const paragraphs = entitiesToUtf16(text).split(/\r?\n/)
  return paragraphs.flatMap((paragraph) => {
    // Spreading goes by code points, so a sign made of two UTF-16 units is not cut in half at the
    // end of a line.
    const signs = [...paragraph]
    // 45 signs make three lines of 20, 20 and 5. An empty paragraph still makes one, which keeps
    // the blank lines of the letter.
    const count = Math.max(1, Math.ceil(signs.length / perLine))
    return Array.from({ length: count }, (_, at) => signs.slice(at * perLine, (at + 1) * perLine).join(''))
  })
}

/** The letter as it comes from the printer, or from the pen. */
function printed(server: string, { emailContent, emailTemplateId, orderWrite }: Letter) {
  const lines = linesOf(emailContent)
  // A template can be taken off the price list after the letter was ordered; the ink is then plain
  // grey.
  const colour = priceList.templates.find(({ id }) => id === emailTemplateId)?.templateColor ?? '#333'
  const font = orderWrite === '2' ? 'KaiTi, cursive' : 'sans-serif'
  return Array.from({ length: Math.ceil(lines.length / perPage) }, (_, at) => {
    // Baselines begin at 60 and go down by 22.4, the step of the ruled paper, whose first rule is
    // at 64.4: words stay 4.4 above their rule.
    const texts = lines
      .slice(at * perPage, (at + 1) * perPage)
      .map((line, row) => `<text x="34" y="${60 + row * 22.4}" xml:space="preserve">${escaped(line)}</text>`)
    const letter = `<g font-size="14" font-family="${font}" fill="${colour}">${texts.join('')}</g>`
    const drawing = drawLetter(emailTemplateId, letter)
    return keepText(server, `data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`)
      .absolutePath
  })
}

export default operations({
  tolook_detail: needs('id', ({ caller, data, server }) => {
    const { letter } = postOrderOf(caller, data.id)
    // An order without a letter has no pages, but is still answered with empty lists.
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
