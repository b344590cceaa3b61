import { expect, it, vi } from 'vitest'
import { openLink } from './browser'

it.each([
  ['https://example.com/a?b=1', true],
  [' http://example.com', true],
  ['javascript:alert(1)', false],
  ['java\nscript:alert(1)', false],
  ['//example.com', false],
  ['https:', false],
  ['file:///etc/hosts', false],
  ['intent://scan#Intent;end', false],
  ['weixin://dl/pay', false],
  ['tel:call-me', false],
])('opens %j: %s', (address, expected) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  expect(openLink(address)).toBe(expected)
  expect(open).toHaveBeenCalledTimes(expected ? 1 : 0)
  open.mockRestore()
})
