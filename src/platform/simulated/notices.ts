import { column, element } from './sheet'

const shownFor = 6000
const waiting = new Set<HTMLElement>()

/** Shows a notice for a while. It counts as pending until it is tapped or cleared. */
export function post(text: string, onTap = () => {}) {
  const notice = element('button', 'simulated-notice', `模拟通知：${text}`)
  waiting.add(notice)
  column().append(notice)
  setTimeout(() => notice.remove(), shownFor)
  notice.onclick = () => {
    notice.remove()
    waiting.delete(notice)
    onTap()
  }
}

export const pending = () => waiting.size

export function clear() {
  for (const notice of waiting) notice.remove()
  waiting.clear()
}
