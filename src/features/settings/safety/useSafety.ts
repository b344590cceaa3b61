/*
 * Serves the safety page: the way to the identity pages, the way to the log-off, and signing out.
 * The real-name state is looked up on opening and kept in `ifrealto`, which decides where
 * `vertifyInfo` leads.
 */
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage, switchToHome, useGoOn, vouched } from '@/core/pages'
import { api, tellFailure } from '@/core/server'
import { pause, useAction } from '@/core/use'
import { signOut } from '@/features/account'
import { isLogOffWaiting } from '../logOff/isLogOffWaiting'

export function useSafety() {
  const goOn = useGoOn()
  /** Whether the account still lacks the real-name check; unknown until the server has told. */
  let ifrealto: boolean | undefined

  async function lookUp() {
    ifrealto = (await api.realname.get_info()).result.num === 0
  }
  const tell = (failure: unknown) => tellFailure(failure, '查询实名认证信息失败')
  onLoad(() => lookUp().catch(tell))

  const { run: vertifyInfo } = useAction(async () => {
    // Asks again if the first lookup failed or has not answered yet. If the state is still unknown
    // after that, the failure has been told of and no page is opened.
    if (ifrealto === undefined) await whileLoading(lookUp).catch(tell)
    if (ifrealto === undefined) return
    const page = ifrealto ? 'pages/user/identification/realname_face' : 'pages/user/register/family-identity'
    await goOn(() => openPage(page))
  })

  const { run: logoffAccount } = useAction(async () => {
    try {
      const state = (await whileLoading(isLogOffWaiting)) ? 1 : 0
      // The state travels vouched, so the log-off page can take it over without asking the server
      // again.
      await goOn(() => openPage('pages/myPackage/user_safe/logoffAccount', vouched({ state })))
    } catch (failure) {
      tellFailure(failure, '网络连接错误')
    }
  })

  const { run: logoutOut } = useAction(async () => {
    signOut()
    await pause(100)
    await switchToHome()
    showToast('退出成功')
  })

  return { vertifyInfo, logoffAccount, logoutOut }
}
