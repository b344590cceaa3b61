/*
 * Checks the coming date and the note of solar and lunar festivals around the turn of a month or
 * year.
 */
import { expect, test } from 'vitest'
import { comingFestivals } from './festivals'

test.each([
  ['2027-01-05', '元旦', '2027-01-01', '1月1日'],
  ['2027-02-01', '元旦', '2028-01-01', '1月1日'],
  ['2026-06-09', '冬至', '2026-12-22', '12月22日'],
  ['2027-02-20', '春节', '2028-01-26', '正月初一'],
  ['2027-09-01', '中秋节', '2027-09-15', '八月十五'],
  ['2027-01-15', '除夕', '2027-02-05', '腊月廿九'],
])('on %s %s is on %s, %s', (today, name, targetTime, note) => {
  const festivals = comingFestivals(today).flatMap(({ options }) => options)
  expect(festivals.find((one) => one.name === name)).toMatchObject({ targetTime, note })
  // No festival of the list may lack a date, whatever day it is.
  expect(festivals.every((one) => one.targetTime)).toBe(true)
})
