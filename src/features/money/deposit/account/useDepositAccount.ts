/*
 * Holds the state of the deposit page: three records read separately, the standing computed from
 * the first two, and the ways to pay in or ask for a refund. Each show of the page clears and
 * reloads all three. A refund goes through `applyRefund`, which opens the question, and then
 * `apply`, which sends it.
 */
import { computed, ref } from 'vue'
import { numFilter } from '@/core/format'
import { onShow, openPage, vouched } from '@/core/pages'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { useDuePayment } from '@/features/money/payment'
import { depositAccount, payIntoDeposit, walletBalances } from '@/features/money/wallet'
import { useSending } from '@/ui'
import { refundApplications } from '../refunds/refunds'
import { depositStanding } from './depositStanding'

export function useDepositAccount() {
  const account = useRecord(depositAccount)
  const units = useRecord(linkedUnits)
  const balances = useRecord(walletBalances)

  // Undefined until the account is there. Units that are still loading or have failed count as
  // none, so the amounts may leave out what a unit demands; `lacking` names the units once they
  // have failed.
  const standing = computed(
    () => account.record.value && depositStanding(account.record.value, units.record.value ?? []),
  )

  /** What the page has to do without, by its name. */
  const lacking = computed(() =>
    [
      { ...units, name: '监所要求的押金' },
      { ...balances, name: '冻结和退款中的押金' },
    ].filter(({ state }) => state.value === 'failed'),
  )

  const fetchLacking = () => Promise.all(lacking.value.map(({ retry }) => retry()))

  /** Back from a payment or an application, the old amounts would offer the same once more. */
  function readAgain() {
    for (const one of [account, units, balances]) one.clear()
    return Promise.all([account.load(), units.load(), balances.load()])
  }
  onShow(readAgain)

  const toPay = useDuePayment(
    async () => {
      // Read afresh before paying and written into the record, so that `standing` recomputes from
      // it and the amount due is current. With nothing due the result is undefined. The units are
      // not read again here.
      account.record.value = await depositAccount()
      return standing.value?.due ? standing.value : undefined
    },
    ({ due, bookings }) => payIntoDeposit(numFilter(due), bookings),
  )

  const sending = useSending(refundApplications, {
    what: '退款申请',
    otherwise: '网络错误',
    describe: (_, { predictMoney }) => `${numFilter(predictMoney)}元的押金退款申请已提交`,
    show: () => openPage('pages/myProperty/deposit/refundList'),
    onMade: () => openPage('pages/myProperty/deposit/success', vouched()),
    onNotMade: readAgain,
  })

  /** The amount that people are asked about is the one that is sent. */
  const refundable = ref(0)
  const isAsking = ref(false)
  function applyRefund(usable: number) {
    refundable.value = usable
    isAsking.value = true
  }
  function apply() {
    // Answers the question once: the flag falls before sending, so a second tap on confirm returns
    // here and submits nothing.
    if (!isAsking.value) return
    isAsking.value = false
    return sending.submit({ predictMoney: refundable.value })
  }

  return {
    account,
    units,
    balances,
    standing,
    lacking,
    fetchLacking,
    toPay,
    refundable,
    isAsking,
    applyRefund,
    apply,
    ...sending,
  }
}
