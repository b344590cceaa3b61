import { scrollManner } from './motion'

type Field = HTMLInputElement | HTMLTextAreaElement

/** What people write stays in sight. Called once. */
export function keepLineInSight() {
  for (const kind of ['focus', 'input', 'blur']) {
    addEventListener(kind, ({ target }) => target instanceof HTMLTextAreaElement && holdHeight(target), true)
  }
  // Phones make the page smaller while their keyboard is open, and may leave its field beneath the edge.
  let height = innerHeight
  addEventListener('resize', () => {
    const isSmaller = innerHeight < height
    height = innerHeight
    const field = document.activeElement
    const isField = field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement
    if (isSmaller && isField) showLine(field)
  })
}

/**
 * The kit measures a growing text area by making it low for a moment. The page would be too short then for where people
 * are in it, and jump.
 */
function holdHeight({ parentElement: box }: HTMLTextAreaElement) {
  if (!box) return
  box.style.minHeight = `${box.offsetHeight}px`
  requestAnimationFrame(() => {
    box.style.minHeight = ''
  })
}

function showLine(field: Field) {
  const line = lineOf(field)
  const seenAt = (y: number) => document.elementFromPoint(line.x, y)?.contains(field)
  if (seenAt(line.top + 1) && seenAt(line.bottom - 1)) return
  const scroller = scrollerOf(field)
  const { top, height } = scroller.getBoundingClientRect()
  // Bars may lie over both ends of what scrolls.
  const way = (line.top + line.bottom) / 2 - (top + height / 2)
  scroller.scrollBy({ top: way, behavior: scrollManner() })
}

/** Where people write, on the screen: in a text area the line with the caret. */
function lineOf(field: Field) {
  const { left, top, width, height, bottom } = field.getBoundingClientRect()
  const x = left + width / 2
  if (field instanceof HTMLInputElement) return { x, top, bottom }
  const caret = caretIn(field)
  const { scrollTop, clientHeight, offsetHeight } = field
  if (caret.top < scrollTop || caret.bottom > scrollTop + clientHeight)
    field.scrollTop = (caret.top + caret.bottom - clientHeight) / 2
  // A field may be drawn smaller than it is laid out.
  const scale = height / offsetHeight
  const at = (y: number) => top + (y - field.scrollTop) * scale
  return { x, top: at(caret.top), bottom: at(caret.bottom) }
}

/** No text area tells where its caret is, so its text is laid out a second time. */
function caretIn(area: HTMLTextAreaElement) {
  const copy = document.createElement('div')
  const style = getComputedStyle(area)
  for (const name of style) copy.style.setProperty(name, style.getPropertyValue(name))
  Object.assign(copy.style, { position: 'fixed', height: 'auto', visibility: 'hidden' })
  copy.textContent = area.value.slice(0, area.selectionEnd)
  const caret = copy.appendChild(document.createElement('span'))
  caret.textContent = '|'
  document.body.append(copy)
  const { offsetTop: top, offsetHeight } = caret
  copy.remove()
  return { top, bottom: top + offsetHeight }
}

function scrollerOf(element: Element): Element {
  const parent = element.parentElement
  if (!parent) return document.documentElement
  const scrolls =
    parent.scrollHeight > parent.clientHeight && /auto|scroll/.test(getComputedStyle(parent).overflowY)
  return scrolls ? parent : scrollerOf(parent)
}
