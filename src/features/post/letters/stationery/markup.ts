import { utf16toEntities } from '@/core/format'
import type { LetterTemplate } from '@/core/store'

const references: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}

/** What people have written, as markup that shows just that, with its line ends and runs of blanks. */
export const asMarkup = (text: string) =>
  utf16toEntities(text.replace(/[&<>"']/g, (sign) => references[sign] ?? sign))
    .replace(/\r?\n/g, '<br/>')
    .replace(/\s/g, '&nbsp;')

/** A `div`. Nothing is checked here: styles and content are. */
export const block = (style: Record<string, string | number>, content: string) => {
  const rules = Object.entries(style).map(([name, value]) => `${name}:${value}`)
  return `<div style="${rules.join(';')}">${content}</div>`
}

/** The part of a template that shapes the letters on it. */
export type Paper = Partial<LetterTemplate>

// A template's values come from the server, and none gets into a style unless it is what it has to be.

const lengthOf = (value: unknown, otherwise: number) => {
  const length = Number(value)
  return length > 0 && length < 1000 ? length : otherwise
}

const colour = /^(#[\da-f]{3,8}|[a-z]+|rgba?\([\d\s.,%]+\))$/i
const colourOf = ({ templateColor = '' }: Paper) => (colour.test(templateColor) ? templateColor : '#000000')

/** With everything encoded that could end the address, its rule or the attribute around them. */
const pictureOf = ({ backgroundImg = '' }: Paper) =>
  /^https?:\/\//i.test(backgroundImg)
    ? `url('${backgroundImg
        .replace(/["'<>\\\r\n\f]/g, (sign) => `%${sign.charCodeAt(0).toString(16).padStart(2, '0')}`)
        .replace(/&/g, '&amp;')}')`
    : 'none'

const brims = (paper: Paper, sides: ('Left' | 'Top' | 'Right' | 'Bottom')[]) =>
  Object.fromEntries(
    sides.map((side) => [`padding-${side.toLowerCase()}`, `${lengthOf(paper[`brim${side}`], 0)}em`]),
  )

const writingOn = (paper: Paper, size: number) => ({
  color: colourOf(paper),
  'font-size': `${size}px`,
  'line-height': `${lengthOf(paper.rowHeight, 1)}em`,
})

/** The letter as the service prints it. `below` is further markup on the same paper. */
export const letterMarkup = (text: string, paper: Paper, below = '') =>
  block(
    {
      ...brims(paper, ['Left', 'Top', 'Right', 'Bottom']),
      ...writingOn(paper, lengthOf(paper.fontSize, 24)),
    },
    block({ width: '100%', height: '100%', background: 'transparent' }, asMarkup(text)) + below,
  )

/** The letter on its paper, for a phone's screen. */
export const previewMarkup = (text: string, paper: Paper) =>
  block(
    {
      width: '100%',
      height: '520px',
      border: '1px solid #D4D4D4',
      'background-size': '100% 100%',
      'background-image': pictureOf(paper),
    },
    block(
      {
        position: 'absolute',
        top: 0,
        left: 0,
        width: '100%',
        height: '100%',
        'z-index': 3,
        'box-sizing': 'border-box',
        ...brims(paper, ['Top', 'Bottom', 'Left', 'Right']),
        ...writingOn(paper, Math.max(14, lengthOf(paper.fontSize, 0) - 10)),
        'overflow-y': 'auto',
      },
      block(
        { width: '100%', height: 'auto', background: 'transparent', 'overflow-x': 'hidden' },
        asMarkup(text),
      ),
    ),
  )
