import { expect, test, vi } from 'vitest'
import { useQuestions } from './useQuestions'

test('one question follows the other, and a second tap answers neither', async () => {
  vi.useFakeTimers()
  const { question, isShown, ask, answer } = useQuestions()
  const buttons = { text: '', left: '取消', right: '确定' }
  const first = ask({ title: 'first', ...buttons })
  const second = ask({ title: 'second', ...buttons })
  await vi.advanceTimersByTimeAsync(1000)
  expect([question.value?.title, isShown.value]).toEqual(['first', true])

  answer(true)
  answer(false)
  await vi.advanceTimersByTimeAsync(400)
  answer(false)
  expect([await first, isShown.value]).toEqual([true, false])

  await vi.advanceTimersByTimeAsync(200)
  expect([question.value?.title, isShown.value]).toEqual(['second', true])
  answer(true)
  expect(await second).toBe(true)
  vi.useRealTimers()
})
