import { computed } from 'vue'
import { numFilter } from '@/core/format'
import { onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { useDuePayment } from '@/features/money/payment'
import { depositAccount, payIntoDeposit, walletBalances } from '@/features/money/wallet'
import { depositStanding } from './depositStanding'

/** What the deposit account holds, and what it lacks. Each answer is shown without the others. */
export function useDepositMoney() {
  const account = useRecord(depositAccount)
  const units = useRecord(linkedUnits)
  const balances = useRecord(walletBalances)

  const standing = computed(
    () => account.record.value && depositStanding(account.record.value, units.record.value ?? []),
  )

  const failed = computed(() =>
    [
      { ...units, name: '监所要求的押金' },
      { ...balances, name: '冻结和退款中的押金' },
    ].filter(({ state }) => state.value === 'failed'),
  )
  /** Names what the page has to do without. */
  const missing = computed(() => failed.value.map(({ name }) => name).join('、'))
  const fetchMissing = () => Promise.all(failed.value.map(({ retry }) => retry()))

  /** Back from a payment or an application, the old amounts would offer the same once more. */
  function readAgain() {
    for (const one of [account, units, balances]) one.clear()
    return Promise.all([account.load(), units.load(), balances.load()])
  }
  onShow(readAgain)

  const pay = useDuePayment(
    async () => {
      account.record.value = await depositAccount()
      return standing.value?.due ? standing.value : undefined
    },
    ({ due, bookings }) => payIntoDeposit(numFilter(due), bookings),
  )

  return { account, units, balances, standing, missing, fetchMissing, readAgain, pay }
}
