import { type Component, h } from 'vue'
import type { Screen } from '@/core/pages'

/** For a feature's `pages.ts`: a screen that is loaded together with the record that it shows. */
export const showing =
  <Shown>(name: string, load: () => Promise<{ default: Component }>) =>
  (find: () => Promise<Shown>): Screen =>
  async () => {
    const [{ default: screen }, shown] = await Promise.all([load(), find()])
    return { default: () => h(screen, { [name]: shown }) }
  }
