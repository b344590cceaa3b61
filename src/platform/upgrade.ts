import { FileOpener } from '@capacitor-community/file-opener'
import { onPhone } from './device'
import { removeFile } from './files'
import { appPlugin } from './vendors'

/** iPhones: opens the app's page in the store. */
export const upgrade = () => appPlugin.upgrade()

/**
 * Android: hands a downloaded package to the system, which asks the user whether to install it. It goes on reading the
 * file, so that stays until the app's next start.
 */
export async function installPackage(address: string) {
  if (onPhone)
    return FileOpener.open({ filePath: address, contentType: 'application/vnd.android.package-archive' })
  removeFile(address)
  await (await import('./simulated/otherApp')).openOtherApp('安装程序', '新版本已下载完成')
}
