/*
 * Words the three outcomes of a remittance for a result screen; all share one button, which goes
 * back.
 */
import { goBack } from '@/core/pages'
import type { Result } from '@/ui'

const buttons = [{ text: '返回', tap: () => goBack() }]

export const remittanceResults = {
  paid: { title: '已成功汇款', buttons },
  failed: { picture: 'failure', title: '汇款失败', buttons },
  confirming: {
    picture: 'waiting',
    title: '汇款正在确认中',
    lines: ['请稍后查询结果，不要重复支付'],
    buttons,
  },
} satisfies Record<string, Result>
