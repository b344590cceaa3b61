import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, h } from 'vue'
import { attachPages, forEverybody, goBack, openPage, PageStack, relaunch, topRoute } from '@/core/pages'
import { openLink } from '@/platform/browser'
import { attachFeatures } from './pages'
import { settleIn } from './settle'

// These load half the app while they run, and a busy machine takes its time for that.
vi.setConfig({ testTimeout: 60_000 })

/**
 * The phone's view: what it shows, and how long it takes to come up. Android reports the app's own closing, too, and
 * closes a view that is opened once more, without ever answering that.
 */
const view = vi.hoisted(() => ({ url: '', rising: Promise.resolve(), report: () => {} }))
const closeView = vi.hoisted(() => async () => {
  if (!view.url) throw new Error('No active window to close!')
  view.url = ''
  setTimeout(view.report)
})

vi.mock('@/platform/device', async (original) => ({ ...(await original<object>()), onPhone: true }))
vi.mock('@/platform/installedApps')
vi.mock('./meeting')
vi.mock('@/settings', async (original) => {
  const { settings } = await original<typeof import('@/settings')>()
  return { settings: { ...settings, chatPage: 'https://chat.example/' } }
})
vi.mock('@capacitor/browser', () => ({
  Browser: {
    addListener: (_: string, report: () => void) => Object.assign(view, { report }),
    async open({ url }: { url: string }) {
      await view.rising
      if (view.url) return closeView().then(() => new Promise(() => {}))
      view.url = url
    },
    close: closeView,
  },
}))

const [home, web, chat, call] = [
  'pages/index/home',
  'pages/index/wangye',
  'pages/robot/robotserver',
  'pages/video/index/index',
] as const
const blank = async () => ({ default: { render: () => h('p') } })
attachFeatures()
attachPages(forEverybody({ [home]: blank, [call]: blank }))
createApp(PageStack).mount(document.body.appendChild(document.createElement('div')))
settleIn()

const src = 'http://shop.example/'

async function after(step: unknown) {
  await step
  await vi.dynamicImportSettled()
  await new Promise((end) => setTimeout(end, 20))
  expect(document.querySelector('iframe')).toBeNull()
  return [topRoute(), view.url]
}

beforeEach(async () => {
  view.rising = Promise.resolve()
  await after(relaunch(home))
})

it('on a phone a web page has a view of its own, and closing that leads back', async () => {
  expect(await after(openPage(web, { src }))).toEqual([web, src])
  expect(await after(closeView())).toEqual([home, ''])
})

it('the page of the chat stays, for its other ways to reach the service', async () => {
  expect(await after(openPage(chat))).toEqual([chat, expect.stringContaining('https://chat.example/?token=')])
  expect(await after(closeView())).toEqual([chat, ''])
})

it('a call closes the view, and afterwards the page offers it again', async () => {
  await after(openPage(web, { src }))
  expect(await after(openPage(call))).toEqual([call, ''])
  expect(await after(goBack())).toEqual([web, ''])
  expect(await after(document.querySelector<HTMLElement>('.state button')?.click())).toEqual([web, src])
})

it('a call also closes the view of a link that is still coming up', async () => {
  let rise = () => {}
  view.rising = new Promise((done) => {
    rise = done
  })
  openLink(src)
  await openPage(call)
  expect(await after(rise())).toEqual([call, ''])
})

it('a link that is tapped twice stays open', async () => {
  openLink(src)
  expect(await after(openLink(src))).toEqual([home, src])
})
