import { expect, it } from 'vitest'
import { transferProblems } from './transfers'

it.each([
  [['1', '0.5', '0.01', '10.0', '12.34'], undefined],
  [[''], '请选择转入金额'],
  [['0', '0.00', '01', '.5', '1.', '1.234', '-1', '1e1'], '请输入正确的金额'],
  [['12.35'], '转入金额不能大于转出账户余额'],
])('%j out of 12.34: %s', (amounts, said) => {
  for (const amount of amounts) {
    expect(transferProblems('VOICE', amount, 12.34).find(([isWrong]) => isWrong)?.[1], amount).toBe(said)
  }
})
