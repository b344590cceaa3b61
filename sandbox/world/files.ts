import { Buffer } from 'node:buffer'
import { type Call, needs, type Operation, ok, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'

export interface Stored {
  type: string
  base64: string
}

export const files = state<Record<string, Stored>>('files', () => ({}))

/** Keeps a file in memory and gives the addresses under which it is served. */
function keep(server: string, file: Stored) {
  const id = `${Object.keys(files).length + 1}-${Math.random().toString(36).slice(2, 8)}`
  files[id] = file
  return { absolutePath: `${server}files/${id}`, relativePath: `/server/files/${id}` }
}

/** Keeps an SVG under a name of its own, which its address ends with. */
export function keepDrawing(id: string, drawing: string) {
  files[id] = { type: 'image/svg+xml', base64: Buffer.from(drawing).toString('base64') }
}

/** Draws an SVG once, under a name of its own, and gives the address under which it is served. */
export function served(server: string, name: string, drawing: () => string) {
  const id = `${name}.svg`
  if (!files[id]) keepDrawing(id, drawing())
  return `${server}files/${encodeURIComponent(id)}`
}

/** The file behind an address that an upload has answered. */
export const fileAt = (address: string) => files[address.replace(/.*\//, '')]

/** Keeps a picture that came as text: a data URL, or only what stands behind its comma. */
export function keepText(server: string, text: unknown) {
  const [, type = 'image/jpeg', base64] =
    /^(?:data:([\w/+.-]+);base64,)?([\w+/=\s]+)$/.exec(String(text)) ?? []
  if (!base64) throw refuse('图片上传失败')
  return keep(server, { type, base64 })
}

/** Keeps the files of a form. */
async function keepForm({ files: sent, server }: Call) {
  if (!sent.length) throw refuse('请选择文件')
  const stored = sent.map(async (file) =>
    keep(server, { type: file.type, base64: Buffer.from(await file.arrayBuffer()).toString('base64') }),
  )
  return Promise.all(stored)
}

const keptRows: Operation = async (call) =>
  ok({ rows: (await keepForm(call)).map((result) => ({ status: 1, result })) })

export const escaped = (text: string) => text.replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** The address of a drawn picture with a few words on it, for banners, samples and everything else that has none. */
export const picture = (server: string, words: string, size = '686x240') =>
  `${server}pictures/${size}/${encodeURIComponent(words)}`

export function draw(size: string, words: string) {
  const [width = 686, height = 240] = size.split('x').map(Number)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<defs><linearGradient id="sky" x2="1" y2="1"><stop stop-color="#2878ff"/><stop offset="1" stop-color="#62b6ff"/></linearGradient></defs>
<rect width="100%" height="100%" fill="url(#sky)"/>
<circle cx="${width * 0.86}" cy="${height * 0.2}" r="${height * 0.55}" fill="#fff" opacity=".12"/>
<circle cx="${width * 0.74}" cy="${height * 1.05}" r="${height * 0.4}" fill="#ff9a5a" opacity=".55"/>
<text x="7%" y="50%" dominant-baseline="central" fill="#fff" font-family="sans-serif" font-weight="600" font-size="${Math.min(height / 5, (width * 0.86) / Math.max(words.length, 1))}">${escaped(words)}</text>
</svg>`
}

export default operations({
  oss_upload: needs('fileName', async (call) => {
    const [stored] = await keepForm(call)
    return okByCode(stored?.absolutePath)
  }),
  reqFileUploadfileoftradition1: needs('type', keptRows),
  reqFileUploadfileoftradition2: needs('type', keptRows),
  upload_file: needs('type', keptRows),
  uploadFilePhoto: needs('base64File type fileName', ({ data, server }) =>
    ok(keepText(server, data.base64File)),
  ),
  base64_tourl: needs('base64File fileName uploadType', ({ data, server }) =>
    ok(keepText(server, data.base64File).absolutePath),
  ),
})
