import { AppLauncher } from '@capacitor/app-launcher'
import { device, onPhone } from './device'
import { onForeground } from './foreground'

/** How each app is known to the two kinds of phones; `phones.json` must name them too, or they stay hidden. */
export const probes = {
  wechat: { android: 'com.tencent.mm', ios: 'weixin://' },
  alipay: { android: 'com.eg.android.AlipayGphone', ios: 'alipay://' },
  douyin: { android: 'com.ss.android.ugc.aweme', ios: 'snssdk1128://' },
}
export type OtherApp = keyof typeof probes

/** Asked of the phone ahead of time, so that a payment page has the answer the moment it needs it. */
export const installedApps: Record<OtherApp, boolean> = { wechat: true, alipay: true, douyin: true }

/** Called once, at launch. An app can be installed or removed while ours is away. */
export function watchInstalledApps() {
  onForeground(probeInstalledApps)
  return probeInstalledApps()
}

/** A probe that fails leaves the earlier answer. */
async function probeInstalledApps() {
  if (!onPhone) return
  const apps = Object.keys(probes) as OtherApp[]
  await Promise.allSettled(
    apps.map(async (app) => {
      installedApps[app] = (await AppLauncher.canOpenUrl({ url: probes[app][device.platform] })).value
    }),
  )
}
