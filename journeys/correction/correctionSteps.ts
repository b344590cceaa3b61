import { expect } from '@playwright/test'
import type { App } from '../support/app'
import type { Server } from '../support/server'

export const hub = 'pages/shejiao/location'

/** From the office's window to the camera. */
export async function beginRollCall(app: App) {
  await app.open(hub)
  await app.tapRow('开始点名')
  await openCamera(app)
}

/** Past the position. */
export async function openCamera(app: App) {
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
  await app.isAt(hub)
}

/** Up to the moment at which it can be handed in. */
export async function prepareRollCall(app: App) {
  await beginRollCall(app)
  await readAloud(app)
  await expect(app.top).toContainText('校验成功')
}

/** A whole roll call of 周志远, on another phone. */
export const takeElsewhere = (server: Server) =>
  server.askElsewhere('family-11', 'tamsel-checkroll/app/checkRoll/auto-checkRoll', {
    ...{ lng: 113.24, lat: 23.12, location: '河西街', province: '', city: '', area: '' },
    ...{ videoPath: 'video', videoPhotoUrl: 'face', speakContent: '1234', reRollReason: '' },
  })
