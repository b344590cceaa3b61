// Writes the table behind the lunar calendar: `node scripts/lunar.js`.
import { writeFileSync } from 'node:fs'
import { LunarYear, SolarTerm } from 'tyme4ts'

const firstYear = 1899
const lastYear = 2079

/** The leap month in the lowest four bits, above them a bit for each month that has 30 days, and one for the leap month. */
function lunarInfo(year) {
  const bits = LunarYear.fromYear(year)
    .getMonths()
    .filter((month) => month.getDayCount() === 30)
    .map((month) => 1 << (month.isLeap() ? 16 : 16 - month.getMonth()))
  return bits.reduce((sum, bit) => sum + bit, LunarYear.fromYear(year).getLeapMonth())
}

/** The days of the month on which the 24 terms begin, from 小寒 in January on, a digit to the base 32 each. */
const termDays = (year) =>
  Array.from({ length: 24 }, (_, at) =>
    SolarTerm.fromIndex(year, at + 1)
      .getJulianDay()
      .getSolarDay()
      .getDay()
      .toString(32),
  ).join('')

const years = Array.from({ length: lastYear - firstYear + 1 }, (_, at) => firstYear + at)
const lines = years.map(
  (year) => `${year} ${lunarInfo(year).toString(16).padStart(5, '0')} ${termDays(year)}`,
)
writeFileSync(new URL('../src/features/days/lunar/years.txt', import.meta.url), `${lines.join('\n')}\n`)
