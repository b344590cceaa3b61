import { expect, type Page } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { pressBackButton } from './backButton'

/** What a person does anywhere in the app. */
export class App {
  constructor(private readonly page: Page) {}

  /** The page on top. Those beneath stay alive, so look for its texts and fields in here. */
  get top() {
    return this.page.locator('[data-route]:visible')
  }

  async isAt(route: Route) {
    await expect(this.top).toHaveAttribute('data-route', route)
  }

  /** Opens a page by its address, on top of the others. */
  async open(route: Route, query: Record<string, unknown> = {}) {
    const texts = Object.entries(query).map(([name, value]) => [
      name,
      typeof value === 'object' ? JSON.stringify(value) : String(value),
    ])
    await this.page.goto(`/#/${route}?${new URLSearchParams(texts)}`)
    await this.isAt(route)
  }

  /** Taps a button of the page on top. */
  tap(name: string) {
    return this.top.getByRole('button', { name, exact: true }).click()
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

  /** The browser's back button, which is the phone's back key. */
  back() {
    return pressBackButton(this.page)
  }

  async signIn({ phone = '13800138000', password = 'family2026' } = {}) {
    await this.open('pages/login/loginPwd')
    await this.fill({ 请输入手机号码: phone, 请输入密码: password })
    await this.tap('登录')
    await this.isAt('pages/index/home')
  }
}
