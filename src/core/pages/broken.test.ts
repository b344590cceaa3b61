import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, ref, type VNode } from 'vue'
import { pressBack } from './back'
import { onBackPress, onLoad } from './hooks'
import PageStack from './PageStack.vue'
import { attachPages, forEverybody } from './screens'
import { openPage, relaunch, topRoute } from './stack'

const fault = new TypeError('startTm is null')
const hasFault = ref(false)
const meetFault = () => {
  if (hasFault.value) throw fault
}

let build: () => () => VNode
attachPages(
  forEverybody({
    'pages/index/home': async () => ({ default: () => h('p', 'home') }),
    'pages/login/login': async () => ({ default: defineComponent(() => build()) }),
  }),
)
const place = document.body.appendChild(document.createElement('div'))
let retry = () => {}
const app = createApp(() =>
  h(PageStack, null, {
    broken: (shown: { retry: () => void }) => {
      retry = shown.retry
      return 'broken'
    },
  }),
)
app.config.errorHandler = () => {}
app.mount(place)

async function texts() {
  await new Promise((resolve) => setTimeout(resolve, 5))
  return [...place.querySelectorAll('.van-pull-refresh__track')].map((page) => page.textContent)
}

vi.spyOn(console, 'warn').mockImplementation(() => {})
const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
beforeEach(async () => {
  logged.mockClear()
  hasFault.value = true
  await relaunch('pages/index/home')
})

const nothing = () => {}
const whole = () => h('p', 'whole')
const drawing = () => h('p', [meetFault(), 'whole'])
const whenAsked = () => nextTick().then(meetFault)

it.each([
  ['is set up', meetFault, whole],
  ['is drawn', nothing, drawing],
  ['draws one of its parts', nothing, () => h('ul', h(drawing))],
  ['loads', () => onLoad(meetFault), whole],
  ['reads what it has asked for', () => onLoad(whenAsked), whole],
])('puts a notice in the place of a page that fails while it %s', async (_, setUp, draw) => {
  build = () => {
    setUp()
    return draw
  }
  await openPage('pages/login/login')
  expect(await texts()).toEqual(['home', 'broken'])
  expect(logged).toHaveBeenCalledWith(fault)
  hasFault.value = false
  retry()
  expect(await texts()).toEqual(['home', 'whole'])
  pressBack()
  expect(await texts()).toEqual(['home'])
})

it('leaves a page as it is when a tap fails, and lets people go back when the page fails to answer that', async () => {
  build = () => {
    onBackPress(meetFault)
    return () => h('button', { onClick: meetFault }, 'whole')
  }
  await openPage('pages/login/login')
  await texts()
  place.querySelector('button')?.click()
  expect(await texts()).toEqual(['home', 'whole'])
  pressBack()
  expect(topRoute()).toBe('pages/index/home')
})
