/*
 * Keeps the state of the transfer page: balances that are read again at each show, and one dialog
 * that serves whichever account pays. `confirm` checks the dialog against the loaded balance and
 * submits it to `accountTransfers`. The outcome comes back through the callbacks, which read the
 * balances anew whether or not the transfer was made.
 */
import { computed, reactive } from 'vue'
import { showToast } from '@/core/notices'
import { onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { complain, useSending } from '@/ui'
import { balanceOf, type SubAccount, subAccounts, walletBalances } from '../balances'
import { accountTransfers, transferProblems } from './transfers'

export function useAccountTransfer() {
  const balances = useRecord(walletBalances)
  onShow(() => balances.load())

  const dialog = reactive({
    isOpen: false,
    out: 'VIDEO' as SubAccount,
    into: '' as SubAccount | '',
    amount: '',
  })
  const outBalance = computed(() => balances.record.value && balanceOf(balances.record.value, dialog.out))
  // Emptying `into` matters: a choice left from the last opening could be the very account that
  // now pays.
  const openDia = (out: SubAccount) => Object.assign(dialog, { isOpen: true, out, into: '', amount: '' })

  const sending = useSending(accountTransfers, {
    what: '转账',
    name: ({ balance }) => `${balance}元`,
    check: '核对各账户的余额',
    describe: (_, { balance, intoAccount }) => `转账成功，${balance}元已转入${subAccounts[intoAccount].name}`,
    onMade() {
      dialog.isOpen = false
      showToast('转账成功')
      // Cleared before loading, so that the sums from before the transfer are not taken for the
      // new ones.
      balances.clear()
      return balances.load()
    },
    onNotMade: () => balances.load(),
  })

  function confirm() {
    const { isOpen, out, into, amount } = dialog
    // A second tap may meet the dialog as it fades.
    if (!isOpen || outBalance.value === undefined) return
    // An empty `into` is among the problems already; testing it again narrows its type for
    // `submit`.
    if (complain(...transferProblems(into, amount, outBalance.value)) || !into) return
    return sending.submit({ outAccount: out, intoAccount: into, balance: amount })
  }

  return { balances, dialog, outBalance, openDia, confirm, ...sending }
}
