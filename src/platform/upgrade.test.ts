/*
 * Checks when a downloaded package reaches the mocked file opener as the app leaves and returns.
 */
import { FileOpener } from '@capacitor-community/file-opener'
import { expect, it, vi } from 'vitest'
import { appLeaves, appReturns } from './foreground'
import { installPackage } from './upgrade'

vi.mock('./device', () => ({ onPhone: true }))
vi.mock('@capacitor-community/file-opener', () => ({ FileOpener: { open: vi.fn() } }))

it('a package that arrives while people use another app is installed when they are back', async () => {
  appLeaves()
  const installing = installPackage('file:///cache/new.apk')
  // A timer fires after promise callbacks already queued, so a call made in one would show here.
  await new Promise((end) => setTimeout(end))
  expect(FileOpener.open).not.toHaveBeenCalled()
  appReturns()
  await installing
  expect(FileOpener.open).toHaveBeenCalledOnce()
})
