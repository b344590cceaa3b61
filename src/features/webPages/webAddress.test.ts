/*
 * Checks which addresses `webAddress` lets through, first by their form and then by their host, in
 * a browser and on a phone.
 */
import { expect, it, vi } from 'vitest'
import { webAddress } from './webAddress'

/**
 * Hoisted, because `vi.mock` runs before the imports and its factory needs this object. The tests
 * change `onPhone` on it.
 */
const device = vi.hoisted(() => ({ onPhone: false }))
vi.mock('@/platform/device', () => device)

it.each([
  ['https://shop.example/goods?id=7&from=a%26b#top', 'https://shop.example/goods?id=7&from=a%26b#top'],
  [' HTTP://news.example ', 'HTTP://news.example'],
  ['javascript:alert(1)', ''],
  ['data:text/html,<script>alert(1)</script>', ''],
  ['file:///etc/hosts', ''],
  ['//shop.example', ''],
  ['https://shop example', ''],
  ['', ''],
])('opens %s as "%s"', (src, address) => {
  expect(webAddress(src)).toBe(address)
})

// The URL parser finds the host localhost in the first three, despite the path, the name before
// "@" or the backslash.
it.each([
  ['https://localhost/_capacitor_file_/data/page.html', false],
  ['https://shop.example@LOCALHOST:443/', false],
  ['https://\\localhost/', false],
  ['https://localhost.shop.example/', true],
  ['http://shop.example/', true],
])('opens %s in a browser; on a phone: %s', (src, opens) => {
  device.onPhone = false
  expect(webAddress(src)).toBe(src)
  device.onPhone = true
  expect(webAddress(src)).toBe(opens ? src : '')
})
