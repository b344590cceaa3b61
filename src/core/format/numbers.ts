type Amount = number | string | null | undefined

/** Money with two decimals. No value at all shows as 0. */
export function returnFloat(value: Amount) {
  const amount = Number.parseFloat(String(value ?? ''))
  return Number.isNaN(amount) ? 0 : amount.toFixed(2)
}

/** The same where a missing value, too, is shown with decimals. */
export const numFilter = (value: Amount) => returnFloat(value) || '0.00'

/** "￥12.50" */
export const yuan = (value: Amount) => `￥${numFilter(value)}`

/** The two parts of a price label: 0 gives what stands before the decimal point, 1 what stands after it. */
export function fmtVal(value: unknown = 0, part: 0 | 1 = 0) {
  return (typeof value === 'number' && Number.isFinite(value) && value.toFixed(2).split('.')[part]) || 0
}

/** Counts of likes and readers: "1.5k", "1.2万". */
export function numFormat(count: number | string) {
  const number = Number(count)
  if (number > 10000) return `${(number / 10000).toFixed(1)}万`
  return number >= 1000 ? `${(number / 1000).toFixed(1)}k` : count
}

const units = [
  { digits: 16, zeros: 15, unit: '千万亿' },
  { digits: 13, zeros: 12, unit: '万亿' },
  { digits: 12, zeros: 11, unit: '千亿' },
  { digits: 9, zeros: 8, unit: '亿' },
  { digits: 8, zeros: 7, unit: '千万' },
  { digits: 5, zeros: 4, unit: '万' },
]

/** Sales from ten thousand up: "12万+". */
export function bigNumberTransform(count: number | string) {
  const whole = Math.trunc(Number(count))
  const row = units.find(({ digits }) => String(whole).length >= digits)
  return row ? `${Math.trunc(whole / 10 ** row.zeros)}${row.unit}+` : String(count)
}

/** 0.1 and 0.2 make 0.3 here. */
export function addMoney(...amounts: (number | string)[]) {
  const decimals = Math.max(...amounts.map((amount) => String(amount).split('.')[1]?.length ?? 0))
  return Number(amounts.reduce<number>((sum, amount) => sum + Number(amount), 0).toFixed(decimals))
}

export const subtractMoney = (from: number | string, amount: number | string) =>
  addMoney(from, -Number(amount))
