import type { InjectionKey } from 'vue'

/** Takes the titles that a page shows. In a file of its own, since the web page for calls has no page stack. */
export const titlesKey: InjectionKey<Pick<Set<HTMLElement>, 'add' | 'delete'>> = Symbol('titles')
