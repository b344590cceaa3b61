import { expect, it, vi } from 'vitest'
import { openPage, relaunch, relaunchHome, switchTab } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { downloadFile } from '@/platform/files'
import { installPackage } from '@/platform/upgrade'
import { type Update, useUpdate } from './useUpdate'

vi.mock('@/platform/files', () => ({ downloadFile: vi.fn() }))
vi.mock('@/platform/upgrade', () => ({ installPackage: vi.fn(async () => {}) }))

let update: Update
const offering = () => {
  update = useUpdate()
}
mountPages({
  'pages/index/home': offering,
  'pages/my/my': offering,
  'pages/video/index/index': () => {},
})
const installed = () => vi.mocked(installPackage).mock.calls.length

it.each([
  ['home is built anew', () => relaunchHome(), 1],
  ['people are at another tab', () => switchTab('pages/my/my'), 1],
  ['a call is on', () => openPage('pages/video/index/index'), 0],
])('a package that arrives when %s is installed once, at a tab', async (_, move, atOnce) => {
  vi.mocked(installPackage).mockClear()
  let arrive = (_: string) => {}
  vi.mocked(downloadFile).mockReturnValueOnce(
    new Promise((end) => {
      arrive = end
    }),
  )
  await relaunch('pages/index/home')
  await vi.waitFor(() => expect(update).toBeDefined())
  update.state.offered = { isForced: true, notes: '', packageAddress: 'https://app.example/2.apk' }
  void update.accept()
  await move()
  void update.accept()
  arrive('file:2.apk')
  await vi.waitFor(() => expect(update.state.percent).toBeUndefined())
  expect(installed()).toBe(atOnce)
  await relaunchHome()
  await relaunchHome()
  expect(installed()).toBe(1)
})
