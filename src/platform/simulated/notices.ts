import { column, element } from './sheet'

const shownFor = 6000
const waiting = new Map<HTMLElement, string>()

/** Shows a notice for a while. It counts as pending until it is tapped or cleared. */
export function post(text: string, onTap = () => {}) {
  const notice = element('button', 'simulated-notice', `模拟通知：${text}`)
  waiting.set(notice, text)
  column().append(notice)
  setTimeout(() => notice.remove(), shownFor)
  notice.onclick = () => {
    notice.remove()
    waiting.delete(notice)
    onTap()
  }
}

export const pending = (texts: string[]) =>
  [...waiting.values()].filter((text) => texts.includes(text)).length

export function clear() {
  for (const notice of waiting.keys()) notice.remove()
  waiting.clear()
}
