import { ref, shallowRef } from 'vue'
import { numFilter } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { openPage, vouched } from '@/core/pages'
import { askServer, endpointTable, isRefusal, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type PayOutcome, usePayment } from '@/features/money/payment'
import { complain, inform } from '@/ui'
import { type Remittance, remittanceOrders } from '../remittanceOrders'
import { amountProblems, presets } from './amounts'
import { useRecipient } from './useRecipient'

function payDone({ is, order }: PayOutcome<Remittance>) {
  if (!order) return
  const { recipient, amount } = order.wish
  if (is === 'earlierPaid') {
    return inform(
      `上一笔给${recipient.name}的${numFilter(amount)}元已成功汇款，本次尚未支付。如果还要汇这一笔，请重新汇款。`,
    )
  }
  const isOpen = is === 'settling' || (is === 'unanswered' && order.stage === 'inFlight')
  const ordercode = is === 'paid' ? 'suc' : is === 'notPaid' ? 'fail' : isOpen && 'confirming'
  if (ordercode)
    return openPage(
      'pages/remit-money/success',
      vouched({ ordercode, id: order.code, name: recipient.name, amount }),
    )
}

const noCharge = '获取预存金额异常'

export function useRemittanceOrder() {
  const { unit, people, recipient, choosePerson } = useRecipient()
  const amount = ref(presets[0]!)
  /** What waits for its confirmation. */
  const remittance = shallowRef<Remittance>()

  const { run: doNow } = useAction(async () => {
    const [chosen, person, family] = [amount.value, recipient.value, people.record.value?.familyinfo]
    if (!person || !family || complain(...amountProblems(chosen, Number(person.amount)))) return
    const wish = { syoufk: unit.value?.syouid, amount: numFilter(chosen) }
    const charge = await whileLoading(() =>
      askServer<{ rate: number; finalAmount: number }>(endpointTable.getRemittanceSet, wish),
    ).catch((failure) => tellFailure(failure, isRefusal(failure) ? noCharge : '网络连接失败'))
    if (!charge) return
    if (charge.status !== 1) return showToast(noCharge)
    const { id, name, code, syou } = person
    remittance.value = {
      familyinfofk: family.id,
      syoufk: family.syoufk,
      recipient: { id, name, code, syou },
      amount: chosen,
      fee: charge.result.rate,
      total: charge.result.finalAmount,
    }
  })

  const { pay, busy } = usePayment(remittanceOrders, {
    showsUnknown: true,
    onOutcome(outcome) {
      if (outcome.is === 'earlierPaid') void people.retry()
      return payDone(outcome)
    },
  })

  function handleNow() {
    const confirmed = remittance.value
    remittance.value = undefined
    return confirmed && pay(confirmed, 'alipay')
  }

  return { unit, people, recipient, choosePerson, amount, remittance, doNow, handleNow, busy }
}
