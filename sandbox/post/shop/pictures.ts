/*
 * Draws the pictures of the goods as SVG: a cover with the title for books, the icon of the child
 * category for the rest. The drawing follows from the name and the categories alone, and it is
 * handed to served under a name made of the goods' name and the number of the view. A new child
 * category needs an entry in looks before its goods can be drawn.
 */
import { icons } from '@iconify-json/ph'
import { served } from '../../world/files'
import type { Goods } from './catalogue'

type Shown = Pick<Goods, 'name' | 'parentCategory' | 'childCategory'>

/** What is drawn for the goods of a category, and in which colour; a book shows its title. */
const looks: Record<string, { icon: string; colour: string }> = {
  文学小说: { icon: 'feather', colour: '#9a3b2e' },
  历史人文: { icon: 'bank', colour: '#7a5a1e' },
  学习技能: { icon: 'pencil-ruler', colour: '#1f5fa8' },
  健康生活: { icon: 'leaf', colour: '#2f7a4d' },
  法律常识: { icon: 'scales', colour: '#3d4a63' },
  信纸: { icon: 'note-blank', colour: '#3c7fc0' },
  信封: { icon: 'envelope-simple', colour: '#c0722c' },
  邮票: { icon: 'stamp', colour: '#b23a55' },
  贺卡: { icon: 'gift', colour: '#c9463d' },
  衣物: { icon: 't-shirt', colour: '#4d6d9a' },
  洗漱: { icon: 'drop', colour: '#2d8f9e' },
  其他: { icon: 'package', colour: '#7c6a55' },
}

/**
 * The inner svg fits the icon's grid of 256 into the given square, and its color is what
 * currentColor in the icon takes up.
 */
const drawnIcon = (name: string, [x, y, size]: number[], colour: string) =>
  `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="0 0 256 256" color="${colour}">${icons.icons[`${name}-duotone`]!.body}</svg>`

function cover(title: string, icon: string, colour: string) {
  // Breaks the title into lines of up to four characters: 平凡的世界 becomes 平凡的世 at 130 and 界 at 176.
  // An empty title gives null here, so a name is needed.
  const lines = title.match(/.{1,4}/g)!
  const text = lines.map(
    (line, at) => `<text x="212" y="${130 + at * 46}" text-anchor="middle" font-size="38">${line}</text>`,
  )
  return `<rect x="104" y="46" width="204" height="308" rx="6" fill="${colour}"/>
<path d="M122 46v308" stroke="#fff" stroke-opacity=".35" stroke-width="3"/>
<g fill="#fff" font-family="serif" font-weight="700">${text.join('')}</g>${drawnIcon(icon, [178, 272, 68], '#fff')}`
}

function drawing({ name, parentCategory, childCategory }: Shown, view: string) {
  const { icon, colour } = looks[childCategory]!
  const title = name.replace(/[《》]/g, '')
  const content =
    parentCategory === '书籍' ? cover(title, icon, colour) : drawnIcon(icon, [80, 80, 240], colour)
  // The content is laid out on 400 by 400; the view only selects which part of it fills the
  // picture.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${view}" width="750" height="750">
<rect width="400" height="400" fill="#fff"/><rect width="400" height="400" fill="${colour}" opacity=".12"/>${content}</svg>`
}

const whole = '0 0 400 400'
/** The same goods from nearer by, for its own page. */
const views = [whole, '70 40 260 260', '100 160 200 200']

/**
 * The view must be one of the list, as its position goes into the name. The single picture and the
 * first of the detail page thus share one name.
 */
const drawn = (server: string, one: Shown, view: string) =>
  served(server, `goods-${one.name}-${views.indexOf(view) + 1}`, () => drawing(one, view))

export const goodsPicture = (server: string, one: Shown) => drawn(server, one, whole)
export const goodsPictures = (server: string, one: Shown) => views.map((view) => drawn(server, one, view))
