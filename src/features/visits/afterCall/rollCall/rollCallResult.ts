/*
 * Turns the server's reply about a roll call into a picture, a title and perhaps reasons; the
 * server's own message goes before the built-in titles.
 */
import { type Reply, rowsOf } from '@/core/server'
import type { Result } from '@/ui'

export interface RollCallRecord {
  /** 0 normal, 1 not, 2 handed in. */
  isUnusual: number
  recordExceptionVoList?: { id: string; unusual: string }[]
}

/** Only a record can say that a roll call has passed. */
export function rollCallResult({
  status,
  message,
  result,
}: Partial<Pick<Reply<RollCallRecord | null>, 'status' | 'message' | 'result'>>): Result {
  if (status !== 1 || !result)
    return { picture: 'empty', title: message || '还没有查到点名结果，请稍后到点名的“统计”里查看' }
  // Whatever is not 1 passes, so 2 counts as success like 0.
  if (Number(result.isUnusual) !== 1) return { picture: 'success', title: message || '点名成功' }
  const reasons = rowsOf(result.recordExceptionVoList).map(({ unusual }) => unusual)
  // Without reasons `lines` stays undefined, and no heading stands alone.
  return {
    picture: 'failure',
    title: message || '点名异常',
    lines: reasons.length ? ['原因：', ...reasons] : undefined,
  }
}
