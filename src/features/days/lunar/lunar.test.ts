import { expect, test } from 'vitest'
import { dateWords, dayLabel, festivalDates, lunar2solar, nextFestival, solar2lunar } from '.'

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

test.each([
  ['2024-02-09', '除夕'],
  ['2025-01-28', '除夕'],
  ['2025-01-27', '廿八'],
  ['2025-07-31', '初七'],
  ['2025-08-29', '七夕'],
  ['2024-02-04', '立春'],
  ['2024-02-03', '廿四'],
  ['2025-04-04', '清明节'],
  ['2026-04-05', '清明节'],
  ['2026-04-04', '十七'],
  ['2026-06-05', '芒种'],
  ['2024-05-01', '劳动节'],
  ['2024-05-12', '母亲节'],
  ['2026-05-10', '母亲节'],
  ['2024-05-20', '小满'],
  ['2024-07-07', '中国人…'],
  ['2026-03-03', '元宵节'],
])('%s reads %s in the calendar', (date, text) => expect(dayLabel(date).text).toBe(text))

test.each([
  ['冬至', 2026, '2026-12-22'],
  ['母亲节', 2027, '2027-05-09'],
])('%s of %i is %s', (name, year, date) => expect(festivalDates(year)[name]).toBe(date))

test.each([
  ['母亲节', '2027-05-09', '2027-05-09', '2027-05-09'],
  ['母亲节', '2027-05-09', '2027-05-10', '2028-05-14'],
  ['冬至', '2027-12-22', '2028-03-01', '2028-12-21'],
  // 腊月廿九, and a year later 腊月三十.
  ['除夕', '2029-02-12', '2029-02-13', '2030-02-02'],
  ['母亲节', '2027-05-10', '2027-05-11', undefined],
  ['劳动节', '2027-05-01', '2027-05-02', undefined],
])('%s of %s comes next from %s on: %s', (name, date, from, next) =>
  expect(nextFestival(name, date, from)).toBe(next),
)

test.each([
  [{ targetTime: '2024年07月06日 周六', isSolar: '1' }, '2024年07月06日 周六'],
  [{ targetTime: '2024年07月06日 周六', isSolar: '0' }, '2024年六月初一 周六'],
  [{ targetTime: '2024-2-9 周五', isSolar: '0' }, '2023年腊月三十 周五'],
  [{ targetTime: null, isSolar: '0' }, ''],
])('%j is shown as "%s"', (day, words) => expect(dateWords(day)).toBe(words))
