import { expect, it, vi } from 'vitest'
import { newCard, takeTemplate } from './postcard'

vi.mock('@/platform/keptFiles', () => ({ dropFile: async () => {} }))

it.each([
  ['生日快乐！', ''],
  ['生日快乐，爸爸！', '生日快乐，爸爸！'],
])('with another template the greeting "%s" becomes "%s"', (text, kept) => {
  Object.assign(newCard, { template: { templateId: 'birthday', copyText: '生日快乐！' }, text })
  takeTemplate(newCard, { templateId: 'spring', copyText: '新春快乐！' })
  expect(newCard.text).toBe(kept)
})
