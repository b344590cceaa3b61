import { computed, type Ref, ref } from 'vue'
import { fenOf } from '@/core/format'
import { onShow, openPage } from '@/core/pages'
import { latestOnly } from '@/core/use'
import { ask } from '@/ui'
import { moneyText, walletBalances } from './balances'

/** The account that pays letters and messages, and whether it holds what is `due`, in fen. */
export function useLetterMoney(due: Ref<number>) {
  /** In fen; unknown until it has arrived. */
  const balance = ref<number>()

  const findBalance = latestOnly(walletBalances, ({ letterBalance }) => {
    balance.value = fenOf(letterBalance)
  })
  const readBalance = () =>
    findBalance().catch((failure) => console.warn('The balance did not arrive', failure))
  onShow(readBalance)

  async function offerTopUp() {
    const msg = '您的信件账户余额不足，是否立即充值？'
    if (await ask({ title: '温馨提示', msg, successLabel: '确定' }))
      await openPage('pages/aiphone/balance', { accountType: 'LETTER' })
  }

  return {
    balance,
    balanceText: computed(() => moneyText(balance.value === undefined ? undefined : balance.value / 100)),
    isShort: computed(() => balance.value !== undefined && due.value > balance.value),
    readBalance,
    offerTopUp,
  }
}
