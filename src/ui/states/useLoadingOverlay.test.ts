/*
 * Steps useLoadingOverlay through page loading and network changes on fake timers. `phone` holds
 * what the mocked network module reports and collects the toasts, while `raise` records the
 * events. Before each test a new overlay is built in the shared scope.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useLoadingOverlay } from './useLoadingOverlay'

/**
 * Hoisted, because vi.mock factories run before ordinary constants of the module are set.
 */
const phone = vi.hoisted(() => ({ network: 'wifi', report: (_: string) => {}, toasts: [] as string[] }))
vi.mock('@/platform/network', () => ({
  getNetworkType: async () => phone.network,
  onNetworkChange: (answer: (type: string) => void) => {
    phone.report = answer
    return () => {}
  },
}))
vi.mock('@/core/notices', () => ({ showToast: (text: string) => phone.toasts.push(text) }))

function switchNetwork(type: string) {
  phone.network = type
  phone.report(type)
}

const isLoading = ref(true)
const raise = vi.fn()
const scope = effectScope()
let overlay: ReturnType<typeof useLoadingOverlay>

async function pageLoads(value: boolean) {
  isLoading.value = value
  await nextTick()
}

beforeEach(async () => {
  vi.useFakeTimers()
  Object.assign(phone, { network: 'wifi', toasts: [] })
  isLoading.value = true
  overlay = scope.run(() => useLoadingOverlay(() => isLoading.value, raise))!
  // Lets the first network check settle, so that its `connected` is cleared below and not counted
  // in a test.
  await vi.advanceTimersByTimeAsync(0)
  raise.mockClear()
})
afterEach(() => void vi.useRealTimers())

it('leaves half a second after the page has loaded', async () => {
  await pageLoads(false)
  await vi.advanceTimersByTimeAsync(499)
  expect(overlay.isTimeLoading.value).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect(overlay.isTimeLoading.value).toBe(false)
})

it('stays with its notice while there is no network, and leaves when there is one again', async () => {
  switchNetwork('none')
  await pageLoads(false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(overlay.isTimeLoading.value).toBe(true)
  expect(overlay.isConnected.value).toBe(false)

  await overlay.retry()
  expect(phone.toasts).toEqual(['无网络连接'])

  phone.network = 'cellular'
  await overlay.retry()
  expect(phone.toasts).toEqual(['无网络连接', '网络已连接'])
  expect(raise.mock.calls.flat()).toEqual(['disconnected', 'disconnected', 'retry', 'connected', 'retry'])
  // The `false` that came while offline was kept as `missed`; reconnecting follows it through a
  // new pause of 500 ms.
  await vi.advanceTimersByTimeAsync(500)
  expect(overlay.isTimeLoading.value).toBe(false)
})
