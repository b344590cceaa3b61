// @vitest-environment node
import 'fake-indexeddb/auto'
import { expect, it, vi } from 'vitest'
import { dropFile, keepFile, keepForNextPage, keptFile } from './keptFiles'

it('finds each file under its own id until it is dropped', async () => {
  const ids = await Promise.all(['front', 'back'].map((text) => keepFile(new Blob([text]))))
  const read = () => Promise.all(ids.map(async (id) => (await keptFile(id))?.text()))
  expect(await read()).toEqual(['front', 'back'])
  await dropFile(ids[0]!)
  expect(await read()).toEqual([undefined, 'back'])
})

const full = () => {
  throw new DOMException('full', 'QuotaExceededError')
}
it.each([
  ['has no room', () => vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(full)],
  ['keeps no files at all', () => vi.spyOn(indexedDB, 'open').mockImplementation(full)],
])('on a phone that %s a file still reaches the next page, and goes when it is dropped', async (_, fill) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const { mockRestore } = fill()
  await expect(keepFile(new Blob(['letter']))).rejects.toThrow('full')
  const id = await keepForNextPage(new Blob(['face']))
  expect(await (await keptFile(id))?.text()).toBe('face')
  await dropFile(id)
  mockRestore()
  expect(await keptFile(id)).toBeUndefined()
})
