/*
 * Describes posters as data on a board of 580 by 650 units, which `drawPoster` paints in a fixed
 * order: background, strip, picture, then texts. A template's `board` turns a card into such a
 * description, with small builders supplying title, count, dates and share line. The builders
 * spread `more` last, so a layout can override any of their defaults. Positions are units and not
 * pixels, so the sharpness of the drawing can change without touching them.
 */
import type { CountdownCard } from '../card'

/** A poster in the units in which its parts are placed. */
export const size = { width: 580, height: 650 }

export interface Box {
  top: number
  left: number
  width: number
  height: number
}

export interface TextBlock extends Partial<Box> {
  text: string
  top: number
  color: string
  fontSize?: number
  lineHeight?: number
  maxLines?: number
  textAlign?: 'left'
  /** Stands small behind the text. */
  unit?: string
}

interface Board {
  background?: string
  /** Lies beneath the picture, which is the template's own. */
  strip?: Box & { color: string }
  picture: Box
  texts: TextBlock[]
}

/**
 * The `id` must be unique: it names the picture to download and is also the key under which
 * `usePoster` keeps finished drawings.
 */
export interface Template {
  /** Its picture is called so, in the app and on the server. */
  id: string
  name: string
  board(card: CountdownCard): Board
}

type More = Partial<TextBlock>

/**
 * Centred text stands at `left + width / 2`, so 40 and 500 put it at 290, the middle of the board.
 * An override of one needs the other to match, as 90 and 400 do in `birthday`.
 */
const title = ({ allTitle }: CountdownCard, color: string, top: number, more?: More): TextBlock => ({
  text: allTitle,
  fontSize: 26,
  lineHeight: 32,
  maxLines: 2,
  color,
  top,
  left: 40,
  width: 500,
  ...more,
})
/**
 * Long numbers shrink to stay on the board: three digits would allow 160 and are capped at 130,
 * four get 120, five get 96.
 */
const count = ({ dayString }: CountdownCard, color: string, top: number, more?: More): TextBlock => ({
  text: dayString,
  fontSize: Math.min(130, 480 / dayString.length),
  lineHeight: 130,
  color,
  top,
  ...more,
})
const shareText = (color: string, top = 590): TextBlock => ({ text: '分享自TamselAPP', color, top })

const inBrackets = ({ chineseTime }: CountdownCard) => (chineseTime ? `(${chineseTime})` : '')
const dateLine = (card: CountdownCard, color: string, top: number, more?: More): TextBlock => ({
  text: `${card.targetTime} ${inBrackets(card)}`,
  color,
  top,
  ...more,
})
/**
 * Without a `chineseTime` the second block has an empty text, so the blocks below keep their
 * places.
 */
const dateLines = (card: CountdownCard, color: string, top: number, below: number): TextBlock[] => [
  { text: card.targetTime, color, top },
  { text: inBrackets(card), color, top: below },
]

const onPicture = (...texts: TextBlock[]): Board => ({ picture: { top: 0, left: 0, ...size }, texts })
const atLeft = { left: 20, textAlign: 'left' } as const

/**
 * An undefined `shareTop` lets the default of `shareText` apply, which puts that line at 590.
 */
const birthday = (card: CountdownCard, shareTop?: number) =>
  onPicture(
    title(card, '#000', 150, { left: 90, width: 400 }),
    count(card, '#f96138', 220),
    ...dateLines(card, '#000', 400, 450),
    shareText('#000', shareTop),
  )

const snow = (card: CountdownCard) =>
  onPicture(
    title(card, '#000', 35, atLeft),
    dateLine(card, '#000', 100, atLeft),
    count(card, '#3dbca7', 240),
    { text: 'DAYS', color: '#000', top: 405 },
    shareText('#000'),
  )

const view = (card: CountdownCard, color: string, countColor: string) =>
  onPicture(
    title(card, color, 35, atLeft),
    dateLine(card, color, 100, atLeft),
    count(card, countColor, 220, { unit: '天' }),
    shareText('#fff'),
  )

/**
 * The first entry is the one drawn when the page opens, so the list must not be empty.
 */
export const templateList: readonly Template[] = [
  {
    id: 'classic',
    name: '经典',
    // The strip reaches down to 170 and the picture starts at 140, so the picture covers the
    // strip's lower 30 units with their round corners.
    board: (card) => ({
      background: '#bed6ff',
      strip: { top: 40, left: 40, width: 500, height: 130, color: card.band },
      picture: { top: 140, left: 40, width: 500, height: 375 },
      texts: [
        title(card, '#fff', 74),
        count(card, '#000', 210, { fontSize: 150 }),
        { text: card.targetTime, color: '#707070', top: 450 },
        shareText('#000'),
      ],
    }),
  },
  {
    id: 'wings',
    name: '爱心翅膀',
    board: (card) =>
      onPicture(
        title(card, '#fff', 176),
        count(card, '#fff', 220),
        ...dateLines(card, '#fff', 380, 420),
        shareText('#000'),
      ),
  },
  {
    id: 'arrow',
    name: '爱心之剑',
    board: (card) =>
      onPicture(
        shareText('#fff', 50),
        title(card, '#ef3272', 100),
        count(card, '#fff', 220),
        dateLine(card, '#ef3272', 480),
      ),
  },
  { id: 'flags', name: '生日彩旗', board: (card) => birthday(card) },
  { id: 'balloons', name: '生日气球', board: (card) => birthday(card, 50) },
  { id: 'deer', name: '雪花小鹿', board: snow },
  { id: 'forest', name: '雪花森林', board: snow },
  { id: 'city', name: '城市', board: (card) => view(card, '#fff', '#fff') },
  { id: 'landscape', name: '风景', board: (card) => view(card, '#222', '#195785') },
]
