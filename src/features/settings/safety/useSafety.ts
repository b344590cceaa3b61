import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage, switchTab, useGoOn } from '@/core/pages'
import { accepted, api, endpointTable, http5, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { signOut } from '@/features/account'
import { pause } from '@/ui'

/** Whether a log-off is under review. */
async function isLogOffWaiting() {
  const asker = store.userinfo.userId || store.familyinfo.id
  const options = { method: 'POST', isLoading: true, mask: true }
  return accepted(await http5<string>(endpointTable.reqSelectStatus, {}, options, asker)).result === 'W'
}

export function useSafety() {
  const goOn = useGoOn()
  /** Settles with whether the account still lacks the real-name check. */
  let ifrealto = Promise.resolve(true)

  onLoad(() => {
    ifrealto = api.realname.get_info().then(
      ({ result }) => result.num === 0,
      (failure) => {
        showToast(messageOf(failure, '查询实名认证信息失败'))
        return true
      },
    )
  })

  const { run: vertifyInfo } = useAction(async () => {
    const isMissing = await whileLoading(() => ifrealto)
    const page = isMissing ? 'pages/user/identification/realname_face' : 'pages/user/register/family-identity'
    await goOn(() => openPage(page))
  })

  const { run: logoffAccount } = useAction(async () => {
    try {
      const state = (await isLogOffWaiting()) ? 1 : 0
      await goOn(() => openPage('pages/myPackage/user_safe/logoffAccount', { state }))
    } catch (failure) {
      showToast(messageOf(failure, '网络连接错误'))
    }
  })

  const { run: logoutOut } = useAction(async () => {
    signOut()
    await pause(100)
    await switchTab('pages/index/home', { noloadExecution: 'yes' })
    showToast('退出成功')
  })

  return { vertifyInfo, logoffAccount, logoutOut }
}
