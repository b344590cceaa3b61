import { ref, watch } from 'vue'
import { whileLoading } from '@/core/notices'
import { onShow, openPage, useGoOn } from '@/core/pages'
import { type LinkedUnit, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { linkedUnits, paysByDeposit, wantsDeposit } from '@/features/family/units'
import { walletBalances } from '@/features/money/wallet'
import { popupAlter } from '@/ui'

/** The video phone's balance, and the ways to the family's money, which depend on how its units are paid. */
export function useBalance() {
  const balance = ref<number>()
  const ask = latestOnly(walletBalances, ({ videoBalance }) => {
    balance.value = videoBalance
  })

  // Nobody's 0 and another account's money must not stand for a balance that is still on its way.
  watch(
    () => store.familyinfo.id,
    (id) => {
      balance.value = id ? undefined : 0
    },
    { immediate: true },
  )
  onShow(() => {
    if (store.familyinfo.id) ask().catch((failure) => console.warn('The balance did not arrive', failure))
  })

  const goOn = useGoOn()
  const { run: withUnits } = useAction(async (open: (units: LinkedUnit[]) => unknown) => {
    try {
      const units = await whileLoading(linkedUnits)
      await goOn(() => open(units))
    } catch (failure) {
      tellFailure(failure, '网络连接失败，请稍后重试')
    }
  })

  const openBalance = () =>
    withUnits((units) =>
      openPage(paysByDeposit(units) ? 'pages/myProperty/deposit/remain' : 'pages/myProperty/remain'),
    )

  const openDeposit = () =>
    withUnits((units) =>
      units.some(wantsDeposit)
        ? openPage('pages/myProperty/deposit/deposit')
        : popupAlter.show({ msg: '您无需预缴押金', cancelLabel: null, successLabel: '确定' }),
    )

  return { balance, openBalance, openDeposit }
}
