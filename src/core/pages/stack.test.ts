/*
 * Drives one mounted page stack through its public functions and compares the hooks that ran with
 * those expected. Four small screens report their hooks to `told`, and `lately` waits a moment and
 * empties it, so an expectation covers what happened since the last call. The stack's state
 * belongs to its module and outlives a test, so a relaunch of home goes before each one. The refs
 * and `goOn` let a test act from inside a screen.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, ref } from 'vue'
import { events } from '../events'
import { backAtTab, closeOnBack, pressBack } from './back'
import { onBackPress, onHide, onLoad, onShow, onUnload, useGoOn } from './hooks'
import PageStack from './PageStack.vue'
import { attachLater, attachPages, forEverybody } from './screens'
import {
  goBack,
  openPage,
  openPath,
  refreshBelow,
  relaunch,
  replacePage,
  returnTo,
  switchTab,
  topRoute,
  trail,
} from './stack'
import type { Pages, Route } from './types'

const told: string[] = []
const refuses = ref(false)
const sheetShown = ref(false)
/**
 * Set when the safe screen is built; a second safe page replaces it with its own.
 */
let goOn: ReturnType<typeof useGoOn>

const screen = (name: string) => async () => ({
  default: defineComponent(() => {
    onLoad((query) => told.push(`${name} load ${JSON.stringify(query)}`))
    onShow(() => told.push(`${name} show`))
    onHide(() => told.push(`${name} hide`))
    onUnload(() => told.push(`${name} unload`))
    onBackPress(() => refuses.value)
    if (name === 'safe') closeOnBack(sheetShown)
    if (name === 'safe') goOn = useGoOn()
    return () => h('p', name)
  }),
})

attachPages(
  forEverybody({
    'pages/index/home': screen('home'),
    'pages/my/my': screen('my'),
    'pages/login/login': screen('login'),
    'pages/myPackage/user_safe/user_safe': screen('safe'),
  }),
)
createApp(PageStack).mount(document.body.appendChild(document.createElement('div')))

const safe: Route = 'pages/myPackage/user_safe/user_safe'
async function lately() {
  // Screens load through promises, so their load and show hooks run some time after the opening
  // has returned.
  await new Promise((resolve) => setTimeout(resolve, 5))
  return told.splice(0)
}

beforeEach(async () => {
  refuses.value = sheetShown.value = false
  // A relaunch also drops the resting tabs, so no page of the test before stays alive; the unloads
  // it causes are then thrown away.
  await relaunch('pages/index/home')
  await lately()
})

it('keeps the page beneath alive and shows it again', async () => {
  // The number arrives as the text "2", the undefined value is dropped and the record stays a
  // record.
  await openPage('pages/login/login', { type: 'back', times: 2, nothing: undefined, record: { a: 1 } })
  expect(await lately()).toEqual([
    'home hide',
    'login load {"type":"back","times":"2","record":{"a":1}}',
    'login show',
  ])
  await goBack()
  expect(await lately()).toEqual(['login unload', 'home show'])
})

it('opens a page once when two taps ask for it', async () => {
  // The first call changes the trail before it waits for anything, so the second already finds the
  // same route and query on top, less than a second old. Had both opened, going back once would
  // still show the login page.
  await Promise.all([
    openPage('pages/login/login', { times: 2 }),
    openPage('pages/login/login', { times: 2 }),
  ])
  await goBack()
  expect(topRoute()).toBe('pages/index/home')
})

it('goes on after an answer: at once, back from the page above, or never when the page is closed', async () => {
  await openPage(safe)
  await openPage('pages/login/login')
  await lately()
  const step = vi.fn()
  // The safe page lies beneath the login page here, so the step has to wait until going back shows
  // it again.
  await goOn(step)
  expect(step).not.toHaveBeenCalled()
  await goBack()
  expect(step).toHaveBeenCalledTimes(1)
  await goOn(step)
  expect(step).toHaveBeenCalledTimes(2)
  await goBack()
  // `goOn` still belongs to the page just closed. The new safe page opened next must not set off
  // the step of the old one, so the count stays at 2.
  await goOn(step)
  await openPage(safe)
  await lately()
  expect(step).toHaveBeenCalledTimes(2)
})

it('opens a route twice and goes back by several pages', async () => {
  await openPage('pages/login/login')
  // Another query makes this a page of its own, not the echo of a second tap.
  await openPage('pages/login/login', { type: 'back' })
  await openPage(safe)
  await lately()
  // Of four pages the first one is left. The closed ones unload before home is shown, so that home
  // sees what they left behind.
  await goBack(3)
  expect(await lately()).toEqual(['login unload', 'login unload', 'safe unload', 'home show'])
})

it('tells the page below to load again, and keeps the rest of its query', async () => {
  await openPage('pages/login/login', { type: 'back' })
  await openPage(safe)
  refreshBelow()
  expect(trail.value[1]?.query).toEqual({ type: 'back', isRefresh: '1' })
})

it('closes what lies above a page, and opens it where it is not open', async () => {
  await openPage(safe)
  await openPage('pages/login/login')
  await openPage('pages/login/login', { type: 'back' })
  await lately()
  // The safe page is at position 1 of four, so the two login pages above it are closed and it is
  // shown without loading again.
  await returnTo(safe)
  expect(await lately()).toEqual(['login unload', 'login unload', 'safe show'])
  await openPage('pages/login/login')
  await returnTo('pages/index/home')
  expect(trail.value.map(({ route }) => route)).toEqual(['pages/index/home'])
  await openPage('pages/login/login')
  // The safe page is not open any more, so it takes the place of the login page on top.
  await returnTo(safe)
  expect(trail.value.map(({ route }) => route)).toEqual(['pages/index/home', safe])
})

it('unloads a replaced page without hiding it', async () => {
  await openPage('pages/login/login')
  await lately()
  await replacePage(safe)
  // Sorted, because the test does not care whether the old page unloads before the new one has
  // loaded. A hide would show up here as an extra entry.
  expect((await lately()).sort()).toEqual(['login unload', 'safe load {}', 'safe show'])
  expect(topRoute()).toBe(safe)
})

it('keeps tabs alive, closes what lies above them and hands a tab its new query', async () => {
  await openPage(safe)
  await lately()
  await switchTab('pages/my/my')
  // Home reports nothing: it was hidden when the safe page covered it, and now rests as a tab.
  expect(await lately()).toEqual(['safe unload', 'my load {}', 'my show'])
  const seen = vi.fn()
  events.once('routerPathFrom', seen)
  await switchTab('pages/index/home', { noloadExecution: 'yes' })
  expect(await lately()).toEqual(['my hide', 'home show'])
  expect(seen).toHaveBeenCalledWith('/pages/my/my')
  await relaunch('pages/my/my')
  // The my tab was alive, yet it unloads and loads anew, since a relaunch reuses no page.
  expect((await lately()).sort()).toEqual(['home unload', 'my load {}', 'my show', 'my unload'])
})

it('lets the back key close an open sheet, then ask the page, then go back', async () => {
  await openPage(safe)
  sheetShown.value = refuses.value = true
  // The new trail is set before `change` first waits, so the route can be read right after the key
  // is pressed.
  pressBack()
  expect([sheetShown.value, topRoute()]).toEqual([false, safe])
  pressBack()
  expect(topRoute()).toBe(safe)
  refuses.value = false
  pressBack()
  expect(topRoute()).toBe('pages/index/home')
  const atTab = vi.fn()
  // On a tab there is nothing to go back to, so the key reaches this listener and the trail stays
  // as it is.
  backAtTab.once(atTab)
  pressBack()
  expect(atTab).toHaveBeenCalled()
  expect(topRoute()).toBe('pages/index/home')
})

it('leaves a sheet beneath alone when back is pressed on the page above', async () => {
  await openPage(safe)
  await openPage('pages/login/login')
  // The sheet belongs to the safe page, which is covered: the key has to close the login page and
  // leave the sheet open.
  sheetShown.value = true
  pressBack()
  expect([sheetShown.value, topRoute()]).toEqual([true, safe])
})

it('opens paths that come as text, whose values stay texts, and refuses unknown ones', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(openPath('/pages/community/subNVue/input-box')).toBe(false)
  // Plain objects inherit a `toString`, so a careless lookup by name would take this for a route.
  expect(openPath('toString')).toBe(false)
  expect(await lately()).toEqual([])
  const name = encodeURIComponent('王 兰+1')
  // A space, a plus sign and an ampersand have to survive the decoding, and the payment must stay
  // a text although it reads like JSON.
  expect(openPath(`/pages/login/login?name=${name}&payment=${encodeURIComponent('["&"]')}`)).toBe(true)
  expect(await lately()).toContain(`login load ${JSON.stringify({ name: '王 兰+1', payment: '["&"]' })}`)
})

it('says so when a route has no page yet', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  await openPage('pages/aiphone/balance')
  expect(warn).toHaveBeenCalled()
  expect(topRoute()).toBe('pages/index/home')
})

// The third column is the trail once the lists are there. For the shop tab nothing on the trail
// has a screen, so home is launched again; in the last row only the page in the middle is taken
// out.
it.each<[string, () => unknown, Route[]]>([
  ['a page', () => openPage('pages/index/jianyu'), ['pages/index/home', 'pages/index/jianyu']],
  ['a path without a page', () => openPath('/pages/nowhere'), ['pages/index/home']],
  ['a tab without a page', () => switchTab('pages/shop/books'), ['pages/index/home']],
  [
    'a route without a page beneath another',
    () => openPage('pages/aiphone/balance').then(() => openPage(safe)),
    ['pages/index/home', safe],
  ],
])('opens %s before the lists have arrived, and keeps what they know', async (_, open, kept) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  let arrive = (_: Pages[]) => {}
  // The function given to a promise runs at once, so `arrive` is the real resolver before anything
  // is opened.
  const lists = new Promise<Pages[]>((resolve) => {
    arrive = resolve
  })
  attachLater(() => lists)
  await open()
  await lately()
  // Only the jianyu page gets a screen from this list; the arrival makes the stack close pages
  // that still have none.
  arrive([forEverybody({ 'pages/index/jianyu': screen('prison') })])
  await lately()
  expect(trail.value.map((page) => page.route)).toEqual(kept)
})
