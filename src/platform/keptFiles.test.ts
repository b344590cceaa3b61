// @vitest-environment node
import 'fake-indexeddb/auto'
import { expect, it } from 'vitest'
import { dropFile, keepFile, keptFile } from './keptFiles'

it('finds each file under its own id until it is dropped', async () => {
  const ids = await Promise.all(['front', 'back'].map((text) => keepFile(new Blob([text]))))
  const read = () => Promise.all(ids.map(async (id) => (await keptFile(id))?.text()))
  expect(await read()).toEqual(['front', 'back'])
  await dropFile(ids[0]!)
  expect(await read()).toEqual([undefined, 'back'])
})
