import createPurifier from 'dompurify'

const purifier = createPurifier(window)

const pixelSize = /([\d.]+)(px|pt)/

/** Authors write for 14px, the normal reading size: from there their sizes follow what the reader has chosen. */
purifier.addHook('afterSanitizeAttributes', (element) => {
  if (!(element instanceof HTMLElement) || !element.style.fontSize) return
  const [, size, unit] = pixelSize.exec(element.style.fontSize) ?? []
  if (!size) return
  const share = (Number(size) * (unit === 'pt' ? 4 / 3 : 1)) / 14
  element.style.fontSize = `calc(var(--reading-size) * ${share.toFixed(3)})`
  element.style.lineHeight = ''
})

/** Markup from the server without anything that runs, asks for input or changes the app around it. */
export const cleanMarkup = (html: string) =>
  purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select', 'dialog'],
    FORBID_ATTR: ['id', 'class', 'name', 'popover', 'popovertarget'],
  })
