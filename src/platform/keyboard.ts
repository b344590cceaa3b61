import { scrollManner } from './motion'

type Field = HTMLInputElement | HTMLTextAreaElement

const isField = (element: unknown): element is Field =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

const kitButtons = ['checkbox', 'radio', 'switch', 'button']
  .map((role) => `[role='${role}'][tabindex='0']:not(button)`)
  .join()

/** The kit's tick boxes, switches and rows are no real buttons, and hear only clicks. Called once. */
export function clickByKeys() {
  addEventListener('keydown', (event) => {
    const { target, key, repeat, isComposing, defaultPrevented } = event
    if (defaultPrevented || isComposing || !['Enter', ' '].includes(key)) return
    if (!(target instanceof HTMLElement) || !target.matches(kitButtons)) return
    // The page would scroll, and a button that the click brings would be pressed as well.
    event.preventDefault()
    if (!repeat) target.click()
  })
}

/** What people write stays in sight. Called once. */
export function keepLineInSight() {
  for (const kind of ['focus', 'input', 'blur']) {
    addEventListener(kind, ({ target }) => isField(target) && followGrowth(target), true)
  }
  // Phones make the page smaller while their keyboard is open, and may leave its field beneath the edge.
  let height = innerHeight
  addEventListener('resize', () => {
    const isSmaller = innerHeight < height
    height = innerHeight
    if (isSmaller && isField(document.activeElement)) showLine(document.activeElement)
  })
}

/**
 * The kit measures a growing text area by making it low for a moment. The page would be too short then for where people
 * are in it, and jump. The phone scrolls to a new line by itself, but also to where the foot of the page covers it.
 */
function followGrowth(field: Field) {
  const box = field.parentElement
  if (!box) return
  box.style.minHeight = `${box.offsetHeight}px`
  requestAnimationFrame(() => {
    box.style.minHeight = ''
    if (field === document.activeElement) showLine(field)
  })
}

function showLine(field: Field) {
  // Its page may have just been left.
  if (!field.offsetHeight) return
  const box = field.getBoundingClientRect()
  const { top, bottom } = field instanceof HTMLTextAreaElement ? showCaret(field) : box
  const isSeen = (y: number) => document.elementFromPoint(box.left + box.width / 2, y)?.contains(field)
  // The phone's own scrolling leaves the edge of a line outside.
  const edge = (bottom - top) / 4
  if (isSeen(top + edge) && isSeen(bottom - edge)) return
  const scroller = scrollerOf(field.parentElement!)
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

/** No text area tells where its caret is, but a second one tells how high the text up to there is. */
function caretIn(area: HTMLTextAreaElement) {
  const copy = area.cloneNode() as HTMLTextAreaElement
  const width = `${area.offsetWidth}px`
  Object.assign(copy.style, { position: 'absolute', width, height: 0, minHeight: 0, paddingBottom: 0 })
  copy.value = `${area.value.slice(0, area.selectionEnd)}|`
  area.after(copy)
  const bottom = copy.scrollHeight
  copy.remove()
  return { top: bottom - Number.parseFloat(getComputedStyle(area).lineHeight), bottom }
}

function scrollerOf(element: Element): Element {
  const { overflowY, position } = getComputedStyle(element)
  const scrolls = element.scrollHeight > element.clientHeight && /auto|scroll/.test(overflowY)
  const { parentElement } = element
  // A dialog does not move with the page below it.
  return scrolls || position === 'fixed' || !parentElement ? element : scrollerOf(parentElement)
}
