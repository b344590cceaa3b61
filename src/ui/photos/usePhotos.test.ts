/*
 * Runs `usePhotos` against uploads that end only when a test says so. `slots` builds it inside an
 * effect scope that plays the page, and each upload leaves its own way to succeed or fail in
 * `replies` under the photo's name. A test adds photos, answers them in the order it wants to try,
 * and awaits `settled` before it looks at states, addresses or what came late.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { LocalPhoto } from '@/platform/photos'
import { usePhotos } from './usePhotos'

const photo = (name: string): LocalPhoto => ({ name, path: `blob:${name}`, file: new File([], name) })
const settled = () => new Promise((resolve) => setTimeout(resolve))

/** Uploads end when the test says so. */
function slots() {
  // Sending a photo again replaces its entry, so after a repeat `replies.a` answers the second
  // attempt.
  const replies: Record<string, { store: (address?: string) => void; fail: () => void }> = {}
  const upload = ({ name }: LocalPhoto) =>
    new Promise<string>((resolve, reject) => {
      replies[name] = {
        // The default steps in for `undefined` only, so `store('')` really answers with an empty
        // address.
        store: (address = `/${name}`) => resolve(address),
        fail: () => reject(new Error('offline')),
      }
    })
  const tellFailure = vi.fn()
  const late: (string | undefined)[] = []
  const scope = effectScope()
  // `usePhotos` registers its clean-up on the running scope, so `scope.stop()` has the effect of
  // leaving the page.
  const made = scope.run(() => usePhotos(upload, tellFailure, (address) => late.push(address)))!
  const states = () => made.photos.value.map(({ state }) => state)
  return { ...made, states, replies, tellFailure, late, scope }
}

test('each photo keeps its own address, in whatever order uploads end and photos go', async () => {
  const { add, remove, photos, addresses, replies } = slots()
  add([photo('a'), photo('b'), photo('c')])
  replies.c?.store()
  replies.a?.store()
  await settled()
  // Although c was answered first, the order is that of the slots; b has an empty address as yet
  // and is skipped.
  expect(addresses.value).toEqual(['/a', '/c'])
  remove(photos.value[0]!)
  replies.b?.store()
  await settled()
  expect(addresses.value).toEqual(['/b', '/c'])
})

test('a failed upload stays in sight and can be repeated once at a time', async () => {
  const { add, send, photos, addresses, states, replies, tellFailure } = slots()
  add([photo('a')])
  replies.a?.fail()
  await settled()
  expect([states(), addresses.value, tellFailure.mock.calls.length]).toEqual([['failed'], [], 1])
  const first = send(photos.value[0]!)
  // The first `send` sets 'uploading' before it waits for anything, so this second one finds the
  // photo no longer 'failed' and returns at once. Otherwise the await would hang, as nothing has
  // been answered yet.
  await send(photos.value[0]!)
  expect(states()).toEqual(['uploading'])
  replies.a?.store()
  await first
  expect([states(), addresses.value]).toEqual([['stored'], ['/a']])
})

test('an answer without an address is a failure', async () => {
  const { add, states, replies } = slots()
  add([photo('a')])
  replies.a?.store('')
  await settled()
  expect(states()).toEqual(['failed'])
})

test.each(['deleted', 'left with its page'])('nothing is said of a photo that was %s', async (how) => {
  const { add, remove, photos, addresses, replies, tellFailure, scope } = slots()
  add([photo('a')])
  if (how === 'deleted') remove(photos.value[0]!)
  else scope.stop()
  // A deleted photo is no longer in `photos` when its failure arrives; one left with its page is
  // only among those kept for `keepLate`, which is called instead of `tellFailure`.
  replies.a?.fail()
  await settled()
  expect([tellFailure.mock.calls.length, addresses.value]).toEqual([0, []])
})

test('a page can show stored photos and empty the slots, also while one is on its way', async () => {
  const { add, restore, photos, addresses, replies } = slots()
  restore(['/old'])
  expect(photos.value[0]).toMatchObject({ picture: '/old', state: 'stored' })
  add([photo('a')])
  // An empty list drops unfinished photos as well, so the answer for a changes a photo that is in
  // no slot.
  restore([])
  replies.a?.store()
  await settled()
  expect([photos.value, addresses.value]).toEqual([[], []])
})

test('whoever keeps the photos gets those that arrive, or fail, after the page was left', async () => {
  const { add, remove, photos, replies, late, scope } = slots()
  add([photo('a'), photo('b'), photo('deleted')])
  // Deleted before the scope stops, this photo is not among those the page showed last, so its
  // later answer is not passed on.
  remove(photos.value[2]!)
  scope.stop()
  replies.a?.store()
  replies.deleted?.store()
  replies.b?.fail()
  await settled()
  expect(late).toEqual(['/a', undefined])
})

test('a photo on its way outlasts others that a page adds', async () => {
  const { add, restore, addresses, replies } = slots()
  add([photo('a')])
  restore(['/late'])
  replies.a?.store()
  await settled()
  // Restored addresses come first and photos without an address are kept behind them, hence
  // '/late' before '/a'.
  expect(addresses.value).toEqual(['/late', '/a'])
})
