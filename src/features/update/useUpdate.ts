import { reactive, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { isTab, topRoute, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { device, quitApp } from '@/platform/device'
import { downloadFile } from '@/platform/files'
import { postNotice } from '@/platform/notices'
import { installPackage, upgrade } from '@/platform/upgrade'
import { findNewVersion, isSafeSource, type NewVersion } from './newVersion'

/** One for the whole app, so that a package is not fetched twice at once. */
const state = reactive({
  offered: undefined as NewVersion | undefined,
  /** How much of the package has arrived, while it is on its way. */
  percent: undefined as number | undefined,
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

/** An installer covers no call and no form. It waits for any tab, since the one where people began may be gone. */
const atTab = () =>
  new Promise<void>((go) => {
    if (isAtTab()) go()
    else watch(isAtTab, () => go(), { once: true })
  })

/** Looks for a newer version and, when there is one, brings it to the phone. */
export function useUpdate() {
  const goOn = useGoOn()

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
    Object.assign(state, { offered: undefined, percent: undefined })
    await atTab()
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
