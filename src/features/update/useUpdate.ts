import { reactive, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { isTab, onShow, topRoute, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, pause, useAction } from '@/core/use'
import { device, quitApp } from '@/platform/device'
import { downloadFile } from '@/platform/files'
import { isOnScreen, onScreen } from '@/platform/foreground'
import { postNotice } from '@/platform/notices'
import { installPackage, upgrade } from '@/platform/upgrade'
import { findNewVersion, isSafeSource, type NewVersion } from './newVersion'

/** One for the whole app, so that a package is not fetched twice at once. */
const state = reactive({
  offered: undefined as NewVersion | undefined,
  /** How much of the package has arrived, from its first byte until it is installed. */
  percent: undefined as number | undefined,
})

/** Nobody gets into the app before they have fetched it. */
const keepsOut = () => state.offered?.isForced && state.percent === undefined

const lookAgain = latestOnly(findNewVersion, (version) => {
  if (keepsOut()) state.offered = version
})

function fetchPackage(address: string) {
  state.percent = 0
  void postNotice('程序已启动自动更新。新版本下载完成后将自动弹出安装程序', 'uplond')
  const onDownload = (received: number, total: number) => {
    if (total) state.percent = Math.trunc((received * 100) / total)
  }
  return downloadFile(address, onDownload).catch(() => undefined)
}

const isAtTab = () => {
  const route = topRoute()
  return Boolean(route && isTab(route))
}

/** Any tab will do, since the one where people began may be gone. */
const atTab = () =>
  new Promise<void>((go) => {
    if (isAtTab()) go()
    else watch(isAtTab, () => go(), { once: true })
  })

/** A call may bring people back to the app a moment before it rings there. */
const untilRinging = 2000

/** An installer covers no call and no form, and Android drops without a word what an app opens from behind another. */
async function untilFree() {
  while (!isOnScreen() || !isAtTab()) {
    await onScreen()
    await atTab()
    await pause(untilRinging)
  }
}

/** Looks for a newer version and, when there is one, brings it to the phone. */
export function useUpdate() {
  const goOn = useGoOn()

  // It may have been withdrawn meanwhile. Without an answer it still holds.
  onShow(() => {
    if (keepsOut()) lookAgain().catch((failure) => console.warn('Nothing is known of the update', failure))
  })

  const { run: check } = useAction(async () => {
    try {
      state.offered = await whileLoading(findNewVersion)
      if (!state.offered) await goOn(() => showToast('已是最新版本'))
    } catch (failure) {
      tellFailure(failure, '网络连接失败，请稍后重试')
    }
  })

  /** Who must not stay with the old version leaves the app. A download goes on unseen, until the next check shows it. */
  function decline() {
    const isForced = state.offered?.isForced
    state.offered = undefined
    if (isForced) void quitApp()
  }

  async function accept() {
    if (device.platform === 'ios') return upgrade()
    if (state.percent !== undefined) return
    const { packageAddress = '' } = state.offered ?? {}
    const file = isSafeSource(packageAddress) ? await fetchPackage(packageAddress) : undefined
    state.offered = undefined
    await untilFree()
    state.percent = undefined
    await install(file)
  }

  async function install(file?: string) {
    if (!file) return showToast('更新失败', { duration: 1500 })
    showToast('下载完成', { duration: 1500 })
    await installPackage(file).catch(() => showToast('安装失败', { duration: 1500 }))
  }

  return { state, check, accept, decline }
}

export type Update = ReturnType<typeof useUpdate>
