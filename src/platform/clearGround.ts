import { onPhone } from './device'

/** On a phone a camera lies beneath the page, which shows it by being clear. */
export function clearGround(isClear: boolean) {
  const { style } = document.documentElement
  for (const part of ['--ground', 'background']) {
    if (isClear && onPhone) style.setProperty(part, 'transparent')
    else style.removeProperty(part)
  }
}
