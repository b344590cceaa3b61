import { computed, type Ref, ref, watch } from 'vue'
import type { PayMethod } from '@/features/money/payment'
import { useLetterMoney } from '@/features/money/wallet'

const all = ['balance', 'wechat', 'alipay'] as const

/** By what an order is paid: from the balance for letters while that is enough, which alone is offered then at first. */
export function usePayWay(due: Ref<number>) {
  const method = ref<PayMethod>('balance')
  const isOpen = ref(false)
  const { balance, isShort, ...money } = useLetterMoney(due)

  watch([due, balance], () => {
    method.value = isShort.value ? 'wechat' : 'balance'
    isOpen.value = isShort.value
  })

  return {
    ...money,
    method,
    isShort,
    isOpen,
    methods: computed(() => (isOpen.value ? all : all.slice(0, 1))),
  }
}
