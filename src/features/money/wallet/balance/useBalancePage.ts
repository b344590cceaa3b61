/*
 * Reads the wallet's balances each time the page is shown and picks from them the one amount that
 * its kind stands for. A kind with an `account` shows that account, also asks the server whether
 * topping up is offered, and gets rows for withdrawing and perhaps for topping up. A kind without
 * one shows the plain `balance`, skips that question and leads only to the bills.
 */
import { computed, ref } from 'vue'
import { onShow } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import { latestOnly, useRecord } from '@/core/use'
import type { MenuRow } from '@/ui'
import IconWithdraw from '~icons/ph/hand-withdraw'
import IconTopUp from '~icons/ph/plus-circle'
import IconBills from '~icons/ph/receipt'
import { balanceOf, walletBalances } from '../balances'
import type { BalanceKind } from './balanceKinds'

export function useBalancePage({ account, withdrawal }: BalanceKind) {
  const balances = useRecord(walletBalances)
  const amount = computed(() => {
    // A record that is not there is passed on as it is, so that a balance not yet known does not
    // turn into 0.
    const { value } = balances.record
    return value && (account ? balanceOf(value, account) : value.balance)
  })

  const mayTopUp = ref(true)
  const askWhetherToTopUp = latestOnly(
    () => askServer<{ isShow?: boolean; noUnit?: boolean } | null>(endpointTable.rechargeTips),
    ({ status, result }) => {
      // On any other status the last answer stays, at first `true`; status 1 with a null result
      // takes the row away.
      if (status === 1) mayTopUp.value = Boolean(result?.isShow || result?.noUnit)
    },
  )

  onShow(() => {
    void balances.load()
    if (account) askWhetherToTopUp().catch(tellFailure)
  })

  const topUp: MenuRow = { icon: IconTopUp, text: '充值', open: 'pages/aiphone/balance' }
  const withdraw: MenuRow = { icon: IconWithdraw, text: '提现', open: withdrawal }
  const bills: MenuRow = { icon: IconBills, text: '收支明细', open: 'pages/myProperty/detail_in_out' }
  const entries = computed(() =>
    !account ? [bills] : mayTopUp.value ? [topUp, withdraw, bills] : [withdraw, bills],
  )

  return { balances, amount, entries }
}
