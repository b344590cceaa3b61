import { provide, watch } from 'vue'
import { isCovered } from './back'
import { type Page, topPage } from './stack'
import { titlesKey } from './title'

/**
 * The title of the page that arrives takes the focus, so that a screen reader says where people are. What the page or a
 * sheet over it has focused keeps it, and so does all while the app only comes back to the foreground.
 */
export function useTitleFocus(page: Page) {
  const titles = new Set<HTMLElement>()
  const isInSight = () => page === topPage() && !isCovered(page)

  /** Once it is drawn: nobody waits for it, and the page has focused by then what it wants to. */
  const announce = (title: HTMLElement) =>
    requestAnimationFrame(() => setTimeout(() => isInSight() && isFocusLost(title) && focus(title)))

  watch(isInSight, (isShown) => {
    const [first] = titles
    if (isShown && first) announce(first)
  })
  provide(titlesKey, {
    add(title) {
      announce(title)
      return titles.add(title)
    },
    delete: (title) => titles.delete(title),
  })
}

const focus = (title: HTMLElement) => title.focus({ preventScroll: true })

function isFocusLost(title: HTMLElement) {
  const { activeElement: focused } = document
  // A sheet that was just answered still fades.
  return !title.closest('.page')?.contains(focused) || Boolean(focused?.closest('[aria-modal]'))
}
