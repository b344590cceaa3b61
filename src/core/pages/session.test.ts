/*
 * Mounts the page stack on an empty body, opens pages, then unmounts and mounts again to imitate a
 * reload. A screen draws what `useSnapshot` gives it, and `left` is what its function would find
 * now, so the text tells a kept snapshot from a new one.
 */
import { expect, it } from 'vitest'
import { createApp, defineComponent, h, nextTick } from 'vue'
import { store } from '../store'
import { useSnapshot } from './hooks'
import PageStack from './PageStack.vue'
import { attachPages, forEverybody } from './screens'
import { startPages } from './session'
import { goBack, openPage, relaunch } from './stack'

let left = ''

const screen = async () => ({
  default: defineComponent(() => {
    const { found } = useSnapshot(() => ({ found: left }))
    return () => h('p', found)
  }),
})
attachPages(
  forEverybody({
    'pages/index/home': screen,
    'pages/login/login': screen,
    'pages/myPackage/user_safe/user_safe': screen,
  }),
)

async function start() {
  document.body.innerHTML = '<div></div>'
  const app = createApp(PageStack)
  app.mount(document.body.firstElementChild!)
  await startPages()
  return app
}

it('a page finds what was left to it, also after a reload beneath another one', async () => {
  const app = await start()
  left = 'for this page'
  await openPage('pages/login/login')
  await expect.poll(() => document.body.textContent).toContain('for this page')
  left = 'for another'
  await openPage('pages/myPackage/user_safe/user_safe')

  app.unmount()
  // `startPages` brings the kept pages back only when the history state has a position; without
  // one it would start at the address or at home.
  history.replaceState({ position: 2 }, '')
  await start()
  // After the restart only the top page has been built, so this builds the login page anew, from
  // its kept snapshot.
  await goBack()
  await expect.poll(() => document.body.textContent).toContain('for this page')
  await relaunch('pages/index/home')
})

it.each([
  ['shows nobody what was left to another family', 'family-1', 'for the other'],
  ['keeps for a family what it has begun as a visitor', '', 'for one'],
])('a page %s', async (_, before, shown) => {
  store.familyinfo = { id: before }
  const app = await start()
  left = 'for one'
  await openPage('pages/login/login')
  await expect.poll(() => document.body.textContent).toContain(left)
  // The family changes while the login page is open. A snapshot begun by family-1 must not be
  // drawn for family-2, while one begun with an empty id goes over to it.
  store.familyinfo = { id: 'family-2' }
  await nextTick()
  await openPage('pages/myPackage/user_safe/user_safe')

  app.unmount()
  left = 'for the other'
  history.replaceState({ position: 2 }, '')
  await start()
  await goBack()
  await expect.poll(() => document.body.textContent).toBe(shown)
  await relaunch('pages/index/home')
})
