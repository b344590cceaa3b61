import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onShow, openPage, useGoOn } from '@/core/pages'
import { api, type LinkedUnit, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { popupAlter } from '@/ui'
import { paysByDeposit, walletBalances } from './wallet'

/** The video phone's balance, and the ways to the family's money, which depend on how its units are paid. */
export function useBalance() {
  const balance = ref<number>()
  const ask = latestOnly(walletBalances)

  onShow(async () => {
    if (!store.familyinfo.id) {
      balance.value = 0
      return
    }
    try {
      balance.value = (await ask()).videoBalance
    } catch (failure) {
      console.warn('The balance did not arrive', failure)
    }
  })

  const goOn = useGoOn()
  const { run: withUnits } = useAction(async (open: (units: LinkedUnit[]) => unknown) => {
    const { phone = '' } = store.familyinfo
    try {
      const { result } = await whileLoading(() => api.familyphone.get_linked_syou_list({ phone }))
      await goOn(() => open(result))
    } catch (failure) {
      showToast(messageOf(failure, '网络连接失败，请稍后重试'))
    }
  })

  const openBalance = () =>
    withUnits((units) =>
      openPage(paysByDeposit(units) ? 'pages/myProperty/deposit/remain' : 'pages/myProperty/remain'),
    )

  const openDeposit = () =>
    withUnits((units) =>
      units.some(({ payMode }) => payMode === 'deposit')
        ? openPage('pages/myProperty/deposit/deposit')
        : popupAlter.show({ msg: '您无需预缴押金', cancelLabel: null, successLabel: '确定' }),
    )

  return { balance, openBalance, openDeposit }
}
