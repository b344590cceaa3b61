import { expect } from '@playwright/test'
import type { App } from '../support/app'

/** From the office's window to the camera. */
export async function beginRollCall(app: App) {
  await app.open('pages/shejiao/location')
  await app.tapRow('开始点名')
  await app.tap('下一步')
  await app.tap('开始认证')
  await app.isAt('pages/shejiao/camera')
}

/** Speaks while the camera films. */
export async function readNumber(app: App) {
  await expect(app.top).toContainText('请大声读出上面的数字')
  await app.pass(10)
}

/** Reads the number aloud before the camera, and brings it back. */
export async function readAloud(app: App) {
  await readNumber(app)
  await expect(app.top).toContainText('录好了')
  await app.tap('确定')
  await app.isAt('pages/shejiao/location')
}
