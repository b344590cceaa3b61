/*
 * Checks `dropSent` once the stored draft is gone: text unchanged since it was found is emptied,
 * while text written over it stays in the form and is stored again.
 */
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { keptForFamily } from '@/core/store'
import { useDraft } from './useDraft'

it.each([
  ['goes from the form', undefined, ''],
  ['leaves what people have written over it', '明天能来吗？', '明天能来吗？'],
])('a draft that turns out to have been sent %s', async (_, written, left) => {
  const kept = keptForFamily<{ content: string }>('draft')
  kept.write({ content: '今天能来吗？' })
  const { draft, dropSent } = useDraft('draft', () => ({ content: '' }))
  if (written) draft.content = written
  // Lets the watcher store the new text first, so that the removal comes after it.
  await nextTick()
  kept.remove()
  dropSent()
  await nextTick()
  expect([draft.content, kept.read()?.content ?? '']).toEqual([left, left])
})
