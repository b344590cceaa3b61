import { computed, ref } from 'vue'
import { numFilter } from '@/core/format'
import { onShow, replacePage, vouched } from '@/core/pages'
import { isSince, sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { useRecord } from '@/core/use'
import { complain, useSending } from '@/ui'
import { getMyPartner, settlements } from '../income/income'

const incomeTransfers = sendOnce<{ amount: number }, { time?: string }>({
  name: 'sentIncomeTransfer',
  mayRecur: true,

  async send({ amount }) {
    await askResult(endpointTable.referralTransfer, { type: 1, amount })
    return {}
  },

  find: async (sent) =>
    (await settlements())
      .filter(
        ({ type, amount, cretime }) => type === 2 && Number(amount) === sent.amount && isSince(sent, cretime),
      )
      .map(({ cretime }) => ({ time: cretime })),

  idOf: ({ time }) => time,
})

/** Nothing while transfers are under maintenance. */
const getTransferSet = () =>
  askResult<{ amount: number; tips?: string } | null>(endpointTable.getTransferSet, {
    type: '1',
    status: 'Y',
  })

export function useIncomeTransfer() {
  const terms = useRecord(
    async () => {
      const [{ emailBalance: money }, setting] = await Promise.all([getMyPartner(), getTransferSet()])
      return { money, setting }
    },
    { otherwise: '网络连接失败' },
  )
  onShow(() => terms.load())

  const typed = ref('')
  const placeholder = computed(() => `最多可转出${terms.record.value?.money}元`)

  const sending = useSending(incomeTransfers, {
    what: '转出',
    name: ({ amount }) => `${numFilter(amount)}元`,
    check: '核对账户余额',
    otherwise: '网络连接失败',
    describe: (_, { amount }) => `${numFilter(amount)}元收益已转入余额`,
    onMade: (_, { amount }) =>
      replacePage('pages/myProperty/distribution/success', vouched({ money: amount })),
    onNotMade: () => terms.load(),
  })

  function transfer() {
    const { money = 0, setting } = terms.record.value ?? {}
    const amount = Number(typed.value)
    const isWrong = complain(
      [!setting, '系统维护中……'],
      [amount > money, '您的余额不足，无法转出'],
      [amount < Number(setting?.amount), setting?.tips || `最少转出${setting?.amount}元`],
      [!amount, placeholder.value],
    )
    return isWrong || sending.submit({ amount })
  }

  const confirmKeys = () => complain([!Number(typed.value), placeholder.value]) || transfer()

  return { terms, typed, placeholder, transfer, confirmKeys, ...sending }
}
