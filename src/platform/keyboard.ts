import { scrollManner } from './motion'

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

function showLine(field: HTMLInputElement | HTMLTextAreaElement) {
  const box = field.getBoundingClientRect()
  const { top, bottom } = field instanceof HTMLTextAreaElement ? showCaret(field) : box
  const isSeen = (y: number) => document.elementFromPoint(box.left + box.width / 2, y)?.contains(field)
  if (isSeen(top + 1) && isSeen(bottom - 1)) return
  const scroller = scrollerOf(field)
  const frame = scroller.getBoundingClientRect()
  // To its middle, since bars may lie over both ends.
  scroller.scrollBy({ top: (top + bottom - frame.top - frame.bottom) / 2, behavior: scrollManner() })
}

/** Scrolls a text area to its caret, and tells where on the screen that line is then. */
function showCaret(area: HTMLTextAreaElement) {
  const caret = caretIn(area)
  const { scrollTop, clientHeight, offsetHeight } = area
  const isWithin = caret.top >= scrollTop && caret.bottom <= scrollTop + clientHeight
  if (!isWithin) area.scrollTop = (caret.top + caret.bottom - clientHeight) / 2
  const box = area.getBoundingClientRect()
  // It may be drawn smaller than it is laid out.
  const onScreen = (y: number) => box.top + ((y - area.scrollTop) * box.height) / offsetHeight
  return { top: onScreen(caret.top), bottom: onScreen(caret.bottom) }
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
  const { overflowY } = getComputedStyle(parent)
  const scrolls = parent.scrollHeight > parent.clientHeight && /auto|scroll/.test(overflowY)
  return scrolls ? parent : scrollerOf(parent)
}
