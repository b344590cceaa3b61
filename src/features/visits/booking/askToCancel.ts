/*
 * Asks people to confirm a cancellation, and hands back their answer.
 */
import { ask } from '@/ui'

export const askToCancel = () => ask({ title: '确认取消预约？', msg: '取消后不可恢复，是否确认取消' })
