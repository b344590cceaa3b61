import { expect, it } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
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
  history.replaceState({ position: 2 }, '')
  await start()
  await goBack()
  await expect.poll(() => document.body.textContent).toContain('for this page')
  await relaunch('pages/index/home')
})

it('a page shows nobody what was left to another family', async () => {
  store.familyinfo = { id: 'family-1' }
  const app = await start()
  left = 'for one family'
  await openPage('pages/login/login')
  await expect.poll(() => document.body.textContent).toContain(left)
  await openPage('pages/myPackage/user_safe/user_safe')

  app.unmount()
  store.familyinfo = { id: 'family-2' }
  left = 'for the other'
  history.replaceState({ position: 2 }, '')
  await start()
  await goBack()
  await expect.poll(() => document.body.textContent).toContain(left)
  expect(document.body.textContent).not.toContain('for one family')
  await relaunch('pages/index/home')
})
