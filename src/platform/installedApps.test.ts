import { AppLauncher } from '@capacitor/app-launcher'
import { expect, it, vi } from 'vitest'
import phones from '../../scripts/phones.json'
import { appLeaves, appReturns } from './foreground'
import { installedApps, probes, watchInstalledApps } from './installedApps'

vi.mock('./device', () => ({ onPhone: true, device: { platform: 'android' } }))
vi.mock('@capacitor/app-launcher', () => ({ AppLauncher: { canOpenUrl: vi.fn() } }))

const onThisPhone = (...names: string[]) =>
  vi.mocked(AppLauncher.canOpenUrl).mockImplementation(async ({ url }) => ({ value: names.includes(url) }))

it('knows at launch which apps there are, and again after each return', async () => {
  onThisPhone('com.tencent.mm')
  await watchInstalledApps()
  expect(installedApps).toEqual({ wechat: true, alipay: false, douyin: false })

  onThisPhone('com.eg.android.AlipayGphone')
  appLeaves()
  appReturns()
  await vi.waitFor(() => expect(installedApps).toEqual({ wechat: false, alipay: true, douyin: false }))

  vi.mocked(AppLauncher.canOpenUrl).mockRejectedValue(new Error('no answer'))
  await watchInstalledApps()
  expect(installedApps.alipay).toBe(true)
})

it('asks only for apps that the phones let it see', () => {
  for (const { android, ios } of Object.values(probes)) {
    expect(phones.otherApps.android).toContain(android)
    expect(phones.otherApps.ios).toContain(ios.replace('://', ''))
  }
})
