import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { goBack, openPage, relaunchHome, switchToHome } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { askServer } from '@/core/server'
import { store } from '@/core/store'
import { useWalletDivision } from './division'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))
mountPages({ 'pages/index/home': useWalletDivision, 'pages/login/login': () => {} })

const divisions = async () => {
  await vi.advanceTimersByTimeAsync(5000)
  return vi.mocked(askServer).mock.calls.length
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(askServer).mockReset().mockResolvedValue({ status: 1, code: 200, message: '', result: null })
})
afterEach(() => void vi.useRealTimers())

it('the wallet is divided each time that home is built, and not when people only come back to it', async () => {
  store.familyinfo = { id: 'family-1' }
  await relaunchHome()
  expect(await divisions()).toBe(1)
  await openPage('pages/login/login')
  await switchToHome()
  expect(await divisions()).toBe(1)
  await relaunchHome()
  expect(await divisions()).toBe(2)
})

it.each([
  ['leads back', () => goBack()],
  ['builds home anew', () => relaunchHome()],
])('a sign-in that %s has it divided once more', async (_, leave) => {
  store.familyinfo = { id: 'family-1' }
  await relaunchHome()
  await openPage('pages/login/login')
  store.familyinfo = {}
  expect(await divisions()).toBe(1)
  store.familyinfo = { id: 'family-2' }
  await vi.advanceTimersByTimeAsync(100)
  await leave()
  expect(await divisions()).toBe(2)
})
