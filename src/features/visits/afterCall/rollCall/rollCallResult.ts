import type { Reply } from '@/core/server'
import type { Result } from '@/ui'

export interface RollCallRecord {
  /** 0 normal, 1 not, 2 handed in. */
  isUnusual: number
  recordExceptionVoList?: { id: string; unusual: string }[]
}

/** Only a record can say that a roll call has passed. */
export function rollCallResult({
  status,
  message: title,
  result,
}: Omit<Reply<RollCallRecord | null>, 'code'>): Result {
  if (status !== 1 || !result) return { picture: 'empty', title }
  if (result.isUnusual !== 1) return { picture: 'success', title }
  const reasons = (result.recordExceptionVoList ?? []).map(({ unusual }) => unusual)
  return { picture: 'failure', title, lines: reasons.length ? ['原因：', ...reasons] : undefined }
}
