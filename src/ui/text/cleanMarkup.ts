import createPurifier from 'dompurify'
import { forReader, keepInLine, pixelsOf } from './authorSizes'

export { keepInLine }

const purifier = createPurifier(window)

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLImageElement) keepInLine(element)
  if (!(element instanceof HTMLElement) || !/\d(px|pt)$/.test(element.style.fontSize)) return
  element.style.fontSize = forReader(pixelsOf(element.style.fontSize))
  element.style.lineHeight = ''
})

/** Markup from the server without anything that runs, asks for input or changes the app around it. */
export const cleanMarkup = (html: string) =>
  purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select', 'dialog'],
    FORBID_ATTR: ['id', 'class', 'name', 'popover', 'popovertarget'],
  })
