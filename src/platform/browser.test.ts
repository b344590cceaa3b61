/*
 * Checks which addresses `openInDouyin` and `openLink` accept, by their return values and, for
 * links, by whether a window was opened.
 */
import { expect, it, vi } from 'vitest'
import { openInDouyin, openLink } from './browser'

vi.mock('./simulated/otherApp', () => ({ openOtherApp: async () => {} }))

// What counts is how an address begins: "snssdk1128" further on does not help a `javascript:` or
// `intent:` address.
it.each([
  ['snssdk1128://user/profile/1', true],
  ['https://example.com/?to=snssdk1128', true],
  ['javascript:alert(1)//snssdk1128', false],
  ['intent://snssdk1128#Intent;end', false],
])('hands %j to the system for Douyin: %s', (address, expected) => {
  expect(openInDouyin(address)).toBe(expected)
})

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
  // Replaced so that no window opens; an address that is turned down must not get as far as this
  // call.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  expect(openLink(address)).toBe(expected)
  expect(open).toHaveBeenCalledTimes(expected ? 1 : 0)
  open.mockRestore()
})
