/**
 * A card's quotation marks are as wide as its characters. Most phones have them so only in their Chinese font, and take
 * narrow ones from another.
 */
const quotes = new FontFace(
  'card-quotes',
  ['PingFangSC-Regular', 'PingFang SC', 'NotoSansCJKsc-Regular', 'Noto Sans CJK SC', 'Noto Sans SC']
    .map((name) => `local("${name}")`)
    .join(),
  { unicodeRange: 'U+201C-201D' },
)
document.fonts.add(quotes)

/** Ends also on a phone that has none of these. */
export const quotesArrived = quotes.load().catch(() => undefined)

/** In which people type a card, and in which it is printed. */
export const cardFont = () => `card-quotes, ${getComputedStyle(document.body).fontFamily}`
