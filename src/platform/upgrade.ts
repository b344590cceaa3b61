import { FileOpener } from '@capacitor-community/file-opener'
import { onPhone } from './device'
import { filePath } from './files'
import { appPlugin } from './vendors'

/** iPhones: opens the app's page in the store. */
export const upgrade = () => appPlugin.upgrade()

/** Android: hands a downloaded package to the system, which asks the user whether to install it. */
export async function installPackage(address: string) {
  if (!onPhone) return (await import('./simulated/otherApp')).openOtherApp('安装程序', '新版本已下载完成')
  await FileOpener.open({
    filePath: filePath(address),
    contentType: 'application/vnd.android.package-archive',
  })
}
