import { ref } from 'vue'
import { numFilter } from '@/core/format'
import { onShow, openPage, vouched } from '@/core/pages'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { depositAccount, payIntoDeposit, walletBalances } from '@/features/money/wallet'
import { useSending } from '@/ui'
import { refundApplications } from '../refunds/refunds'
import { depositStanding } from './depositStanding'

export function useDepositAccount() {
  const standing = useRecord(async () => {
    const [account, units, balances] = await Promise.all([depositAccount(), linkedUnits(), walletBalances()])
    const { freezeDepositBalance: frozen = 0, videoDepositAccount: refunding = 0 } = balances
    return { ...depositStanding(account, units), frozen, refunding }
  })

  /** Back from a payment or an application, the old amounts would offer the same once more. */
  function readAgain() {
    standing.clear()
    return standing.load()
  }
  onShow(readAgain)

  function toPay() {
    const { due, appointIdList } = standing.record.value ?? {}
    return payIntoDeposit(numFilter(due), appointIdList)
  }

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
    if (!isAsking.value) return
    isAsking.value = false
    return sending.submit({ predictMoney: refundable.value })
  }

  return { standing, toPay, refundable, isAsking, applyRefund, apply, ...sending }
}
