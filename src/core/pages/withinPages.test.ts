/*
 * Covers what happens inside and between pages: tabs that share one page, and choices that one
 * page hands back to another. Screens push what they hear to `told`, and `lately` moves the fake
 * clock on and empties it. The page stack is mounted once, so each test begins with a relaunch of
 * home.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, inject, ref, type VNode } from 'vue'
import { store } from '../store'
import { useTimer } from '../use'
import { fieldChoice, handBack, onChosen, storedChoice } from './choice'
import { onHide, onLoad, onPullDownRefresh, onReachBottom, onShow, type Scrolling, scrollKey } from './hooks'
import PageStack from './PageStack.vue'
import { attachPages, forEverybody } from './screens'
import { change, goBack, newPage, openPage, relaunch, trail } from './stack'
import TabPane from './TabPane.vue'

const told: unknown[] = []
const screen = (setUp: () => (() => VNode | VNode[]) | undefined) => async () => ({
  default: defineComponent(() => setUp() ?? (() => h('p'))),
})
async function lately(milliseconds = 10) {
  // The asynchronous form also lets promises settle between timers, which the loading of screens
  // needs.
  await vi.advanceTimersByTimeAsync(milliseconds)
  return told.splice(0)
}

const tab = ref('write')
/**
 * Filled when the home/home screen is set up, so a test has to open that page before it uses this.
 */
let scrolling: Scrolling
const half = (name: string) =>
  defineComponent(() => {
    onLoad(() => told.push(`${name} load`))
    onShow(() => told.push(`${name} show`))
    onHide(() => told.push(`${name} hide`))
    onReachBottom(() => told.push(`${name} bottom`))
    onPullDownRefresh(() => told.push(`${name} pull`))
    useTimer().every(1000, () => told.push(`${name} tick`))
    return () => h('p')
  })
const halves = { write: half('write'), shop: half('shop') }

const unit = storedChoice<object>('selectSyoufk')
const inField = fieldChoice('querySyou', '')
const opener = (name: string) =>
  screen(() => {
    // Both openers listen for both choices; the name tells which page was reached.
    onChosen(unit, (row) => told.push([name, row]))
    onChosen(inField, (row) => told.push([name, row]), { stays: true })
    return undefined
  })

attachPages(
  forEverybody({
    'pages/index/home': screen(() => undefined),
    'pages/home/home': screen(() => {
      scrolling = inject(scrollKey)!
      return () =>
        Object.entries(halves).map(([name, own]) =>
          h(TabPane, { shown: tab.value === name, keeps: name === 'write' }, () => h(own)),
        )
    }),
    'pages/addFamilies/addBaseInfo': opener('form'),
    'pages/cashOut/main': opener('withdrawal'),
    'pages/addFamilies/syoufkValidation': screen(() => undefined),
  }),
)
createApp(PageStack).mount(document.body.appendChild(document.createElement('div')))

beforeEach(async () => {
  vi.useFakeTimers()
  tab.value = 'write'
  await relaunch('pages/index/home')
  await lately()
})
afterEach(() => void vi.useRealTimers())

describe('tabs inside a page', () => {
  async function turnTo(name: string) {
    tab.value = name
    // Sorted, since the order in which the two panes report does not matter.
    return (await lately()).sort()
  }

  it('build a tab when it is shown, anew unless it keeps its state', async () => {
    await openPage('pages/home/home')
    expect(await lately()).toEqual(['write load', 'write show'])
    expect(await turnTo('shop')).toEqual(['shop load', 'shop show', 'write hide'])
    // The write tab was kept and is only shown again. The shop tab was not, so it loads anew at
    // its next turn.
    expect(await turnTo('write')).toEqual(['write show'])
    expect(await turnTo('shop')).toEqual(['shop load', 'shop show', 'write hide'])
  })

  it('let a hidden tab hear nothing and count nothing', async () => {
    await openPage('pages/home/home')
    await lately()
    await turnTo('shop')
    // Calls the registered hooks directly, in place of a real scroll or pull; the write tab is
    // hidden and must not answer.
    for (const hook of [...scrolling.onBottom, ...scrolling.onRefresh]) hook()
    await openPage('pages/cashOut/main')
    await goBack()
    // Two seconds give the visible shop tab two ticks. Covering the page hides and shows that tab
    // alone.
    expect(await lately(2000)).toEqual([
      'shop bottom',
      'shop pull',
      'shop hide',
      'shop show',
      'shop tick',
      'shop tick',
    ])
    // The tick comes within 10 milliseconds of the tab being shown, though the interval is a
    // second: what fell due while it was hidden is made up for, once and not twice.
    expect(await turnTo('write')).toEqual(['write show', 'write tick'])
  })
})

describe('a choice', () => {
  const row = { syoufk: 'jy-qingshan', syouid: 'jy-qingshan', syouname: '青山监狱', phoneRealname: 'Y' }

  it('reaches the opener whole and once, also after a reload in between', async () => {
    await openPage('pages/addFamilies/addBaseInfo')
    await openPage('pages/addFamilies/syoufkValidation')
    // Stands for a reload: the same routes as new pages, of which only the top one is built. The
    // form is set up when `handBack` returns to it, so the choice must have been kept until then.
    await change(
      'tab',
      trail.value.map(({ route }) => newPage(route)),
    )
    await handBack(unit, row)
    expect([await lately(), unit.read()]).toEqual([[['form', row]], undefined])
    await openPage('pages/addFamilies/syoufkValidation')
    // The choice was used up, so coming back without a new one tells the form nothing.
    await goBack()
    expect(await lately()).toEqual([])
  })

  it('does not reach a page that has not asked for it', async () => {
    await openPage('pages/addFamilies/syoufkValidation')
    // This goes back to home, which listens for no choice. The withdrawal page opened next does
    // listen, but it did not send people to choose.
    await handBack(unit, row)
    await openPage('pages/cashOut/main')
    expect(await lately()).toEqual([])
  })

  it('counts for its own family alone', () => {
    store.familyinfo = { id: 'family-1' }
    unit.write(row)
    store.familyinfo = { id: 'family-2' }
    expect(unit.read()).toBeUndefined()
  })

  it('can stay in its field for the pages that follow', async () => {
    await openPage('pages/cashOut/main')
    await openPage('pages/addFamilies/syoufkValidation')
    await handBack(inField, row)
    // Unlike the stored choice, this one is still in the store after the page has heard of it.
    expect([await lately(), store.querySyou]).toEqual([[['withdrawal', row]], row])
  })
})
