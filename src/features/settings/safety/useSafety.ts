import { hideLoading, showLoading, showToast } from '@/core/notices'
import { onLoad, openPage, switchTab } from '@/core/pages'
import { api, endpointTable, http5, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { signOut } from '@/features/account'
import { pause } from '@/ui'

/** Whether a log-off is under review. */
async function isLogOffWaiting() {
  const asker = store.userinfo.userId || store.familyinfo.id
  const options = { method: 'POST', isLoading: true, mask: true }
  const reply = await http5<string>(endpointTable.reqSelectStatus, {}, options, asker)
  if (reply.status !== 1) throw reply
  return reply.result === 'W'
}

export function useSafety() {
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
    showLoading()
    const isMissing = await ifrealto
    hideLoading()
    await openPage(
      isMissing ? 'pages/user/identification/realname_face' : 'pages/user/register/family-identity',
    )
  })

  const { run: logoffAccount } = useAction(async () => {
    try {
      const state = (await isLogOffWaiting()) ? 1 : 0
      await openPage('pages/myPackage/user_safe/logoffAccount', { state })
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
