import { expect, type Page } from '@playwright/test'
import type { Signals } from '../../sandbox/panel/signals'
import type { Route } from '../../src/core/pages'
import { pressBackButton } from './backButton'
import type { Server } from './server'
import { callsOnTheirWay } from './traffic'

/** In seconds, for `app.pass`. */
export const minute = 60
export const day = 24 * 60 * minute

const mostStrides = 12
const often = { intervals: [10, 20, 50, 100] }

/** Not by a timer, since the phone's clock may stand. */
const nextTurn = () =>
  new Promise<void>((done) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = () => done()
    port2.postMessage('')
  })

/** What a person does anywhere in the app. */
export class App {
  private readonly calls

  constructor(
    private readonly page: Page,
    private readonly server: Server,
    private readonly faults: string[] = [],
  ) {
    this.calls = callsOnTheirWay(page)
  }

  /** The page on top. Those beneath stay alive, so look for its texts and fields in here. */
  get top() {
    return this.page.locator('[data-route]:visible')
  }

  async isAt(route: Route) {
    await expect(this.top).toHaveAttribute('data-route', route)
  }

  /** Opens a page by its address, on top of the others. */
  async open(route: Route, query: Record<string, unknown> = {}) {
    const pairs = Object.entries(query).map(([name, value]) => {
      const text = typeof value === 'object' ? JSON.stringify(value) : String(value)
      return `${name}=${encodeURIComponent(text)}`
    })
    await this.page.goto(`/#/${route}?${pairs.join('&')}`)
    await this.isAt(route)
  }

  /** Taps a button of the page on top. */
  tap(name: string) {
    return this.top.getByRole('button', { name, exact: true }).click()
  }

  /** Taps the first row whose words begin like this pattern. */
  tapRow(pattern: string) {
    return this.top
      .getByRole('button', { name: new RegExp(`^${pattern}`) })
      .first()
      .click()
  }

  /** Taps a button of the dialog or sheet that is open; one that was answered before it may still be fading. */
  answer(name: string) {
    return this.page.getByRole('dialog').getByRole('button', { name, exact: true }).last().click()
  }

  /** Draws a finger sideways, at the height `y` of the screen, through these places. */
  drag(y: number, path: number[]) {
    return this.wipe(path.map((x) => ({ x, y })))
  }

  /** Pulls the page on top down, which loads it anew. The finger begins at the height `y` of the screen. */
  async pullDown(y = 300) {
    await this.hasArrived()
    // A tap may have scrolled to its button, and further down a finger only scrolls back.
    await this.top.evaluate((page) => page.scrollTo({ top: 0, behavior: 'instant' }))
    await this.wipe([0, 50, 100, 180].map((way) => ({ x: 195, y: y + way })))
  }

  private async wipe([first, ...path]: { x: number; y: number }[]) {
    const finger = await this.page.context().newCDPSession(this.page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: { x: number; y: number }) =>
      finger.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [at] : [] })
    await touch('touchStart', first)
    for (const at of path) await touch('touchMove', at)
    await touch('touchEnd')
  }

  /** A page that has just opened takes no touches. A tap waits for that by itself, but not a drag or a tap in a frame. */
  async hasArrived() {
    await expect(this.page.locator('.arriving')).toHaveCount(0)
  }

  /** Fills in fields, each by the words that stand in it while it is empty. */
  async fill(fields: Record<string, string>) {
    for (const [name, text] of Object.entries(fields)) await this.top.getByPlaceholder(name).fill(text)
  }

  /** Grows with every request from now on whose address holds `part`. */
  countRequests(part: string) {
    const seen: string[] = []
    this.page.on('request', (request) => request.url().includes(part) && seen.push(request.url()))
    return seen
  }

  /** Holds the next request to such an address back, until people call what this answers. */
  async holdBack(address: RegExp) {
    let release = () => {}
    const isReleased = new Promise<void>((done) => {
      release = done
    })
    await this.page.route(address, (route) => isReleased.then(() => route.continue()), { times: 1 })
    return release
  }

  /** Edits the `result` that the server answers, for the requests (or as many as `times`) whose address holds `part`. */
  async editReplies<Result>(part: string, edit: (result: Result) => unknown, times?: number) {
    await this.page.route(
      ({ href }) => href.includes(part),
      async (route) => {
        const response = await route.fetch()
        const json = await response.json()
        edit(json.result)
        await route.fulfill({ response, json })
      },
      { times },
    )
  }

  /** An error that this journey causes by intent: it must reach the console, and then counts for no fault. */
  async meets(error: RegExp) {
    const isMeant = (fault: string) => error.test(fault)
    await expect.poll(() => this.faults.some(isMeant), { message: `Nobody logs ${error}` }).toBe(true)
    for (const fault of this.faults.filter(isMeant)) this.faults.splice(this.faults.indexOf(fault), 1)
  }

  /** What the page on top shows, once that is fetched; also a notice in its place. */
  private get screen() {
    return this.top.locator('.page-content > * > :last-child > :not(.page-waiting:has([role="status"]))')
  }

  /** The browser's back button, which is the phone's back key. People see a page before they leave it. */
  async back() {
    await expect(this.screen).not.toHaveCount(0)
    await pressBackButton(this.page)
  }

  /** Taps the button that the wait box shows after a while. */
  async stopWaiting() {
    await expect(this.page.locator('.wait-box')).toBeVisible()
    await this.pass(4)
    await this.page.getByRole('button', { name: '不再等待' }).click()
  }

  /** Waits until the server has answered all that the app has asked, except what the weather holds up. */
  async isAnswered() {
    const awaited = async () => {
      const heldUp = await this.server.heldUp()
      // The page's turn: an answer may lead to the next question.
      await this.page.evaluate(nextTurn)
      if (this.calls.size > heldUp) return [...this.calls].map((call) => call.url())
      // The list of all pages is fetched only after the first drawing.
      return heldUp || (await this.screen.count()) ? [] : ['the screen']
    }
    await expect.poll(awaited, often).toEqual([])
  }

  /**
   * Time passes at once, on the phone and on the server. It goes in a few strides with the server's answers between
   * them, so that retries follow each other and only a call that the weather holds up runs into its time-out.
   */
  async pass(seconds: number) {
    const stride = Math.ceil(seconds / mostStrides)
    for (let left = seconds; left > 0; left -= stride) {
      await this.isAnswered()
      await this.server.advance(Math.min(stride, left))
      await this.page.clock.fastForward(Math.min(stride, left) * 1000)
    }
  }

  /** For what is over within moments, which a busy machine would miss. A page that opens meanwhile takes no taps. */
  async whileTimeStands(steps: () => Promise<unknown>) {
    await this.isAnswered()
    // Fixed for a moment: the driver refuses to stop at a time that has passed while the order was on its way.
    const now = await this.page.evaluate(() => Date.now())
    await this.page.clock.setFixedTime(now)
    await this.page.clock.pauseAt(now)
    await this.page.clock.setSystemTime(now)
    await steps()
    await this.page.clock.resume()
  }

  /** Tells the phone once what the panel beside it would; answers whether anybody there listened. */
  hears<Name extends keyof Signals>(name: Name, detail: Signals[Name]) {
    return this.page.evaluate(
      ({ name, detail }) => !dispatchEvent(new CustomEvent(name, { detail, cancelable: true })),
      { name: name as string, detail: detail as object },
    )
  }

  /** The same, as soon as somebody listens. */
  async tell<Name extends keyof Signals>(name: Name, detail: Signals[Name]) {
    const isHeard = () => this.hears(name, detail)
    await expect.poll(isHeard, { ...often, message: `Nobody hears ${name}` }).toBe(true)
  }

  /** The app starts anew, on another kind of phone. */
  async changePhone(kind: Signals['sandbox:platform']) {
    await Promise.all([this.page.waitForEvent('load'), this.tell('sandbox:platform', kind)])
    await this.isAt('pages/index/home')
  }

  /** To the phone's home screen or another app. */
  goAway() {
    return this.turnScreen(true)
  }

  comeBack() {
    return this.turnScreen(false)
  }

  private turnScreen(isHidden: boolean) {
    return this.page.evaluate((hidden) => {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, isHidden)
  }

  /** Turns these switches of the phone's settings, such as "相机", without which calls and recorders are refused. */
  async turnSwitches(...names: string[]) {
    await this.tell('sandbox:settings', {})
    for (const name of names) await this.page.getByLabel(`允许${name}`).click()
    await this.page.getByRole('button', { name: '返回应用' }).click()
  }

  /** Signs a demo account in as the panel does, by its owner's name or its number; home is then the only page. */
  async signInAs(who: string) {
    const accounts: { name: string; phone: string; password: string }[] = await this.server.look('accounts')
    const account = accounts.find(({ name, phone }) => who === name || who === phone)
    if (!account) throw new Error(`The stand-in server has no account of ${who}`)
    const before = await this.top.elementHandle()
    await this.tell('sandbox:sign-in', { phone: account.phone, password: account.password })
    await before?.waitForElementState('hidden')
    await this.isAt('pages/index/home')
    // Whoever has signed in has tapped, and the back button goes by that.
    await this.page.mouse.click(0, 0)
    await this.isAnswered()
  }

  /** On the sign-in page that the app has opened. */
  async finishSignIn({ phone = '13800138000', password = 'family2026' } = {}) {
    await this.tap('账号密码登录')
    await this.top.getByText('我已阅读并同意').click()
    await this.fill({ 请输入手机号码: phone, 请输入密码: password })
    await this.tap('登录')
  }

  /** Types number and password into the sign-in page. */
  async signIn({ phone = '13800138000', password = 'family2026' } = {}) {
    await this.open('pages/login/loginPwd')
    await this.fill({ 请输入手机号码: phone, 请输入密码: password })
    await this.tap('登录')
    await this.isAt('pages/index/home')
  }
}
