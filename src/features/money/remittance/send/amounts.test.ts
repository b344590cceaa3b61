import { expect, it } from 'vitest'
import { recipientIn } from '../choose/choices'
import { amountProblems } from './amounts'

it.each([
  ['300', undefined],
  ['1.', undefined],
  ['', '预存金额不能超过两位小数'],
  ['12.345', '预存金额不能超过两位小数'],
  ['0', '请输入正确金额'],
  ['0.5', '预存金额不能低于1元'],
  ['300.01', '超出汇款限额'],
])('"%s" within a limit of 300: %s', (amount, said) => {
  expect(amountProblems(amount, 300).find(([isWrong]) => isWrong)?.[1]).toBe(said)
})

const person = (id: string, name: string, syou = '青山监狱') => ({ id, name, syou, amount: 300 })

it.each([
  ['the first, when nobody was chosen', {}, '大勇'],
  ['who was chosen', person('2', '小军'), '小军'],
  ['nobody, when that one is not listed', person('3', '李明'), undefined],
  ['nobody, when another unit has the same id', person('2', '李明', '临江监狱'), undefined],
])('the money goes to %s', (_, chosen, name) => {
  expect(recipientIn([person('1', '大勇'), person('2', '小军')], chosen)?.name).toBe(name)
})
