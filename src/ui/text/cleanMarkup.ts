import createPurifier from 'dompurify'
import { forReader, keepInLine, pixelsOf } from './authorSizes'

export { keepInLine }

const asGiven = createPurifier(window)
const forReaders = createPurifier(window)

forReaders.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLImageElement) keepInLine(element)
  if (!(element instanceof HTMLElement) || !/\d(px|pt)$/.test(element.style.fontSize)) return
  element.style.fontSize = forReader(pixelsOf(element.style.fontSize))
  element.style.lineHeight = ''
})

/**
 * Markup from the server without anything that runs, asks for input or changes the app around it. Its letters follow
 * the reading size, unless it `keepsSizes`.
 */
export const cleanMarkup = (html: string, keepsSizes = false) =>
  (keepsSizes ? asGiven : forReaders).sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select', 'dialog'],
    FORBID_ATTR: ['id', 'class', 'name', 'popover', 'popovertarget'],
  })
