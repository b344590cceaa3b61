import { isBegunAmount } from '@/core/format'

const maxNumber = 1e19

/** The typed text after a digit, "." or "delete": two decimals at most, and no zero before other digits. */
export function afterKey(text: string, key: string) {
  if (key === 'delete') return text.slice(0, -1)
  if (!text && (key === '0' || key === '.')) return '0.'
  const next = text + key
  return isBegunAmount(next) && Number(next) <= maxNumber ? next : text
}

/** "1,234,567.8" */
export const withSeparators = (text: string) =>
  text.replace(/^\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','))
