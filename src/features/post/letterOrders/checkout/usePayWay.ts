import { computed, type Ref, ref, watch } from 'vue'
import { fenOf } from '@/core/format'
import { onShow } from '@/core/pages'
import { latestOnly } from '@/core/use'
import type { PayMethod } from '@/features/money/payment'
import { moneyText, walletBalances } from '@/features/money/wallet'

const all = ['balance', 'wechat', 'alipay'] as const

/** By what an order is paid: from the balance for letters while that is enough, which alone is offered then at first. */
export function usePayWay(due: Ref<number>) {
  const method = ref<PayMethod>('balance')
  const isOpen = ref(false)
  /** In fen; unknown until it has arrived. */
  const balance = ref<number>()

  const findBalance = latestOnly(walletBalances, ({ letterBalance }) => {
    balance.value = fenOf(letterBalance)
  })
  const readBalance = () =>
    findBalance().catch((failure) => console.warn('The balance did not arrive', failure))
  onShow(readBalance)

  const isShort = computed(() => balance.value !== undefined && due.value > balance.value)
  watch([due, balance], () => {
    method.value = isShort.value ? 'wechat' : 'balance'
    isOpen.value = isShort.value
  })

  return {
    method,
    isShort,
    isOpen,
    methods: computed(() => (isOpen.value ? all : all.slice(0, 1))),
    balanceText: computed(() => moneyText(balance.value === undefined ? undefined : balance.value / 100)),
    readBalance,
  }
}
