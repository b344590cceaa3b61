/** Each name with the character it stands for behind it. */
const entities = new Map(
  `lt< gt> amp& quot" ldquo“ rdquo” reg® copy© apos' cent￠ pound£ yen¥ euro€ sect§ times× divide÷ hellip…
  dagger† Dagger‡ circˆ permil‰ ScaronŠ lsaquo‹ OEligŒ ZcaronŽ lsquo‘ rsquo’ bull• ndash– mdash— tilde˜
  trade™ scaronš rsaquo› oeligœ zcaronž YumlŸ iexcl¡ curren¤ brvbar¦ uml¨ ordfª laquo« not¬ macr¯ deg°
  plusmn± sup2² sup3³ acute´ microµ para¶ middot· cedil¸ sup1¹ ordmº raquo» frac14¼ frac12½ frac34¾
  iquest¿`
    .split(/\s+/)
    .map((entry) => [entry.slice(0, -1), entry.slice(-1)] as const),
)
  .set('nbsp', '')
  .set('shy', '')

/** Turns the named characters of a notice's text back into themselves: "&lt;p&gt;" becomes a tag. */
export const htmlEscape = (text?: string | null) =>
  (text ?? '').replace(
    /&([A-Za-z]+\d*);/g,
    (whole, name) => entities.get(name) ?? entities.get(name.toLowerCase()) ?? whole,
  )

/** Some servers cannot keep emoji: they travel as "&#128512;". */
export const utf16toEntities = (text: string) =>
  text.replace(/[\uD800-\uDBFF][\uDC00-\uDFFF]/g, (emoji) => `&#${emoji.codePointAt(0)};`)

export const entitiesToUtf16 = (text?: string | null) =>
  (text ?? '').replace(/&#(\d+);/g, (whole, code) =>
    code <= 0x10ffff ? String.fromCodePoint(Number(code)) : whole,
  )

export const withoutBlanks = (text: string) => text.replace(/\s/g, '')

/** Up to where people can go on with a text, which is not cut when it is too long already. An emoji is one character. */
export const maxlengthOf = (text: string, most: number) => Math.max(most, [...text].length)

/** What people take for one sign each: an emoji stays whole, with its skin colour and its family. */
export const signsOf = (text: string): string[] =>
  text.match(/\p{RI}{2}|.(?:[\p{M}\p{Emoji_Modifier}]|\u200D.)*/gsu) ?? []

interface EmojiGroup {
  /** The folder of the group's pictures. */
  emojiPath: string
  /** Page by page: what is written in a text, brackets included, and the picture's file. */
  emojiList: { alt: string; url: string }[][]
}

const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/**
 * A comment as markup: "[微笑]" becomes its picture, and whatever else was written is shown as written, tags and other
 * words in brackets included.
 */
export function replaceEmoji(text: string | null | undefined, [group]: EmojiGroup[]) {
  const entries = group?.emojiList.flat() ?? []
  return entitiesToUtf16(text).replace(/[&<>"']|\[[^()[\]|]+\]/g, (part) => {
    const emoji = entries.find(({ alt }) => alt === part)
    return emoji ? picture(`${group?.emojiPath}${emoji.url}`) : escaped(part)
  })
}

const picture = (src: string) => `<img src="${src}" style="width:20px;height:20px;vertical-align:-4px">`

/** What a table has under a name that a link may bring: nothing for "constructor", which every object knows. */
export const entryOf = <Entry>(table: Readonly<Record<string, Entry>>, name = ''): Entry | undefined =>
  Object.entries(table).find(([own]) => own === name)?.[1]
