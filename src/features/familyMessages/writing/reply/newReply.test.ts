/*
 * Checks what a reply takes over from the people chosen last and from its own kept draft.
 * `newReply` is begun afresh for each look, at a mocked unit that stays the same, so what the form
 * shows has come from the store or from what was kept.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { store } from '@/core/store'
import { forgetDraft, messageKinds } from '../../service'
import { newReply } from './newReply'

vi.mock('../../service', async (original) => ({
  ...(await original<object>()),
  knownUnit: async () => ({ data: { syoufk: 'qingshan', syouName: '青山监狱' } }),
}))

const [mother, wife] = [
  { id: 'r1', name: '王秀兰' },
  { id: 'r2', name: '周婷' },
]

const son = { syoufk: 'qingshan', perinfoCode: '4401' }
const brother = { ...son, perinfoCode: '4402' }
const replyTo = (writer: typeof son) => newReply(messageKinds.letter, writer)

beforeEach(() => {
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  store.sendman_news = { ...wife }
})

// In the second case `wife` was the last sender but is not among those who may write, so the
// recipient is filled and the sender stays undefined.
it.each([
  ['is for its writer', son, 'qingshan', [mother, wife], ['李明', '周婷']],
  ['is from nobody who may not write there', son, 'qingshan', [mother], ['李明', undefined]],
  ['is for nobody else', brother, 'qingshan', [mother, wife], []],
  ['is for nobody of another prison, where the number is somebody else’s', son, 'beihu', [mother, wife], []],
])('a reply %s', async (_, writer, syoufk, familyinfo, people) => {
  store.familyemail_perinfo_news = {
    syoufk,
    perinfo: { name: '李明', code: '4401', tamselid: 'jq-4401' },
    familyinfo,
  }
  const { form, open } = replyTo(writer)
  await open()
  const { syouname, gName, sName } = form.value
  expect([syouname, gName, sName]).toEqual(['青山监狱', people[0], people[1]])
})

it('an unfinished reply waits for its writer, and goes when it is sent', async () => {
  const content = '家里都好。'
  const nothing = [undefined, undefined]
  async function write(writer: typeof son, gCode: string) {
    const { form, open } = replyTo(writer)
    await open()
    Object.assign(form.value, { gCode, content })
    // The watcher that keeps the reply runs after the change; without this wait the next
    // `newReply` would read the older draft.
    await nextTick()
  }
  async function found(writer: typeof son) {
    const { form, open } = replyTo(writer)
    await open()
    return [form.value.gCode, form.value.content]
  }
  await write(son, son.perinfoCode)
  expect([await found(son), await found(brother)]).toEqual([['4401', content], nothing])
  // This number is not the writer's own: `open` then drops the people but carries the text over,
  // so `gCode` is undefined and `content` stays.
  await write(brother, son.perinfoCode)
  expect(await found(brother)).toEqual([undefined, content])
  await write(brother, brother.perinfoCode)
  // Both replies hold the same text, so unit and number decide that only the son's is forgotten.
  forgetDraft({ messageMode: 1, content, ...son, perinfoName: '', contactId: '', theSenderName: '' })
  expect([await found(son), await found(brother)]).toEqual([nothing, ['4402', content]])
})
