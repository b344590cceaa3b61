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

  /** The browser's back button, which is the phone's back key. */
  back() {
    return pressBackButton(this.page)
  }

  async signIn({ phone = '13800138000', password = 'family2026' } = {}) {
    await this.open('pages/login/loginPwd')
    await this.top.getByPlaceholder('请输入手机号码').fill(phone)
    await this.top.getByPlaceholder('请输入密码').fill(password)
    await this.top.getByRole('button', { name: '登录', exact: true }).click()
    await this.isAt('pages/index/home')
  }
}
