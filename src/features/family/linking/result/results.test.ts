/*
 * Checks which lines and buttons the results offer after a link or an application, in a step and
 * on a page.
 */
import { expect, test } from 'vitest'
import { pageResult, stepResult } from './results'

const open = 'family_news_open'

// A page told `about_syou_suc` offers booking even with "W", since that type alone decides. Under
// review, the step says 1-3 days and the page 3-7.
test.each([
  ['step, open', stepResult({ type: open, isopen: 'Y' }), '可进行会见预约', true],
  ['step, under review', stepResult({ type: open, isopen: 'W' }), '1-3个工作日', false],
  ['step, not open', stepResult({ type: 'family_news_no' }), '1-3个工作日', false],
  ['page, linked while pending', pageResult({ type: 'about_syou_suc', isopen: 'W' }), '可进行会见预约', true],
  ['page, applied and open', pageResult({ type: open, isopen: 'Y' }), '可进行会见预约', true],
  ['page, under review', pageResult({ type: open, isopen: 'W' }), '3-7个工作日', false],
])('%s', (_, { lines, buttons }, says, offersBooking) => {
  expect(lines?.join('')).toContain(says)
  expect(buttons?.some(({ text }) => text === '立即预约')).toBe(offersBooking)
})

test('a page that is told of no outcome claims no success', () => {
  expect(pageResult({}).title).not.toContain('成功')
})
