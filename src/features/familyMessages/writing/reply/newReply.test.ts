import { beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { newReply } from './newReply'

vi.mock('../../service', async (original) => ({
  ...(await original<object>()),
  knownUnit: async () => ({ data: { syoufk: 'qingshan', syouName: '青山监狱' } }),
}))

const [mother, wife] = [
  { id: 'r1', name: '王秀兰' },
  { id: 'r2', name: '周婷' },
]

beforeEach(() => {
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  store.sendman_news = { ...wife }
})

it.each([
  ['goes to whom the family has written last', 'qingshan', [mother, wife], ['李明', '周婷']],
  ['is from nobody who may not write there', 'qingshan', [mother], ['李明', undefined]],
  ['goes to nobody of another prison, where the number is somebody else’s', 'beihu', [mother, wife], []],
])('a reply %s', async (_, syoufk, familyinfo, people) => {
  store.familyemail_perinfo_news = {
    syoufk,
    perinfo: { name: '李明', code: '4401', tamselid: 'jq-4401' },
    familyinfo,
  }
  const { form, open } = newReply()
  await open()
  const { syouname, gName, sName } = form.value
  expect([syouname, gName, sName]).toEqual(['青山监狱', people[0], people[1]])
})
