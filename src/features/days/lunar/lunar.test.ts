import { expect, test } from 'vitest'
import { lunar2solar, solar2lunar } from '.'

test.each([
  ['1900-01-01', '1899年腊月初一', '己亥年丁丑月甲戌日'],
  ['1900-01-31', '1900年正月初一', '庚子年戊寅月甲辰日'],
  ['2023-03-22', '2023年闰二月初一', '癸卯年乙卯月己卯日'],
  ['2023-04-20', '2023年三月初一', '癸卯年丙辰月戊申日'],
  ['2024-02-09', '2023年腊月三十', '癸卯年乙丑月癸卯日'],
  ['2024-02-10', '2024年正月初一', '甲辰年丙寅月甲辰日'],
  ['2079-12-31', '2079年腊月初九', '己亥年丁丑月丁巳日'],
])('%s is %s, %s', (date, lunar, pairs) => {
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number)
  const found = solar2lunar(year, month, day)!
  expect(`${found.lYear}年${found.IMonthCn}${found.IDayCn}`).toBe(lunar)
  expect(`${found.gzYear}年${found.gzMonth}月${found.gzDay}日`).toBe(pairs)
  const back = lunar2solar(found.lYear, found.lMonth, found.lDay).date
  expect(back === date).toBe(!found.isLeap)
})

test('the 30th of a month of 29 days is no date', () => {
  expect(lunar2solar(2024, 1, 30).date).toBeUndefined()
  expect(lunar2solar(2023, 12, 30).date).toBe('2024-02-09')
})
