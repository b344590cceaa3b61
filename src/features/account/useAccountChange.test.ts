/*
 * Plays scripted server answers against `useAccountChange` and records what people are told. Each
 * submit takes the next course, each lookup the next verdict, and the number of lookups is checked
 * as well.
 */
import { expect, test, vi } from 'vitest'
import { giveUpWaiting } from '@/core/notices/waits'
import { messageOf } from '@/core/server'
import { useAccountChange } from './useAccountChange'

const silence = () => Promise.reject({ errMsg: 'timeout' })
const refusal = () => Promise.reject({ status: 0, message: '验证码错误' })
const success = async () => 'ok'
type Course = () => Promise<string>

function form(courses: Course[], verdicts: (boolean | undefined)[]) {
  const told: string[] = []
  const holds = vi.fn(async () => verdicts.shift())
  const { submit } = useAccountChange({
    send: (_: string) => courses.shift()!(),
    holds,
    onMade: () => told.push('made'),
    onFailed: (failure) => told.push(messageOf(failure, '超时')),
  })
  return { submit, told, holds }
}

// Columns are title, server answers, lookup verdicts and what is told. In the fifth case the
// silence and the first refusal each get a false verdict, which makes two denials; the second
// refusal is no longer in doubt, and the last silence meets the limit, so neither asks again.
test.each<[string, Course[], (boolean | undefined)[], string[]]>([
  ['a refusal is told as it is', [refusal, success], [], ['验证码错误', 'made']],
  ['a lost answer is looked up', [silence], [true], ['made']],
  ['retries ask no more', [silence, silence, silence], [false], ['超时', '超时', '超时']],
  ['a late one is found by the refusal of the next', [silence, refusal], [false, true], ['超时', 'made']],
  [
    'a wrong code stays wrong, and the third try that would lock is never made',
    [silence, refusal, refusal, silence],
    [false, false],
    ['超时', '验证码错误', '验证码错误', '超时'],
  ],
  [
    'what cannot be told is not called a wrong code',
    [silence, refusal, refusal],
    [undefined, undefined, true],
    ['超时', '上次提交可能已生效，请重试或重新获取验证码', 'made'],
  ],
])('%s', async (_, courses, verdicts, outcomes) => {
  // Copies, because `form` shifts entries off while the loop and the count below still need the
  // full lists.
  const { submit, told, holds } = form([...courses], [...verdicts])
  for (const _ of courses) await submit('wish')
  expect(told).toEqual(outcomes)
  expect(holds).toHaveBeenCalledTimes(verdicts.length)
})

test('a change that was given up and sent again is made once, however late its first answer comes', async () => {
  let answer = (_: string) => {}
  const hanging = () =>
    new Promise<string>((resolve) => {
      answer = resolve
    })
  const { submit, told } = form([hanging, refusal], [true])
  const first = submit('wish')
  // Ends the wait but not the sending, so the first submit returns without telling anything.
  giveUpWaiting()
  await first
  await submit('wish')
  // The refusal was already looked up and found to hold; this late success meets the same wish in
  // `made` and is dropped.
  answer('ok')
  await new Promise((later) => setTimeout(later))
  expect(told).toEqual(['made'])
})
