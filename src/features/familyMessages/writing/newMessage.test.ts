/*
 * Checks that drafts of new messages are kept apart by unit: `writeTo` opens one for a given
 * prison and returns the live form from the store, so the test can go from A to B and back.
 */
import { expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { newMessage } from './newMessage'

/**
 * The mock reads it at each call, so `writeTo` must set it before `open`.
 */
let unit = ''
vi.mock('../service', async (original) => ({
  ...(await original<object>()),
  knownUnit: async () => ({ data: { syoufk: unit, syouName: `监狱${unit}` } }),
}))

async function writeTo(syoufk: string) {
  unit = syoufk
  const { form, open } = newMessage()
  await open()
  return form
}

it('keeps a letter apart from what is written to another prison, and brings it back', async () => {
  store.familyinfo = { id: 'family-1' }
  const first = await writeTo('A')
  Object.assign(first.value, { content: '写了一半', gName: '李明', gCode: '4401', tamselid: 'jq-4401' })

  const second = await writeTo('B')
  expect([second.value.syouname, second.value.content, second.value.gName]).toEqual([
    '监狱B',
    undefined,
    undefined,
  ])
  second.value.content = '另一封'

  expect((await writeTo('A')).value).toMatchObject({ syouname: '监狱A', content: '写了一半' })
})
