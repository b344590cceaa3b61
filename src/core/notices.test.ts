/*
 * Drives toasts and the loading indicator with fake time and reads the result from the page's
 * elements. The module keeps its toast and its count of loadings from test to test, so each test
 * ends the loadings it began.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { events } from './events'
import { hideLoading, showLoading, showToast } from './notices'

vi.mock('vant/es/toast/style', () => ({}))

const shown = () =>
  [...document.querySelectorAll<HTMLElement>('#app .van-toast')]
    .filter((toast) => toast.style.display !== 'none')
    .map((toast) => toast.textContent)

// Toasts are put inside `#app` when it exists, and `shown` looks for them there.
document.body.innerHTML = '<div id="app"></div>'
beforeEach(() => void vi.useFakeTimers())
afterEach(async () => {
  // Lets toasts left over run out their 2000 ms while time is still fake.
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
})

it('keeps the loading indicator until the last one that showed it has ended, toasts or not', async () => {
  const after = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)
  showLoading()
  showLoading({ title: '正在提交' })
  showToast('网络信号弱')
  await after(500)
  expect(shown().sort()).toEqual(['正在提交', '网络信号弱'].sort())
  await after(3000)
  expect(shown()).toEqual(['正在提交'])
  hideLoading()
  showToast('提交成功')
  await after(500)
  expect(shown()).toContain('正在提交')
  // The second of these calls is one too many: the count stops at 0, so the next `showLoading`
  // starts from one.
  hideLoading()
  hideLoading()
  await after(500)
  expect(shown()).toEqual(['提交成功'])
  showLoading()
  await after(500)
  expect(shown()).toContain('加载中')
  hideLoading()
})

// `showLoading` reopens a toast it still knows in order to move it down; a closed one must have
// been forgotten by then.
it('does not bring back an old toast with the next loading indicator', async () => {
  showToast('绑定成功')
  await vi.advanceTimersByTimeAsync(3000)
  showLoading()
  await vi.advanceTimersByTimeAsync(500)
  expect(shown()).toEqual(['加载中'])
  hideLoading()
})

it('blocks no taps once the page that waits has been left', async () => {
  const isBlocking = () =>
    [...document.querySelectorAll<HTMLElement>('.van-overlay')].some(({ style }) => style.display !== 'none')
  showLoading()
  await vi.advanceTimersByTimeAsync(500)
  expect(isBlocking()).toBe(true)
  // Leaving a page reopens the indicator without its overlay: the text stays, but taps get
  // through.
  events.emit('routerPathFrom', '/pages/index/jianyu')
  await vi.advanceTimersByTimeAsync(500)
  expect([isBlocking(), shown()]).toEqual([false, ['加载中']])
  hideLoading()
})
