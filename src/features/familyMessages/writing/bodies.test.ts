/*
 * Checks a letter's length at its edge: 200 characters pass, 201 do not.
 */
import { expect, it } from 'vitest'
import { messageKinds } from '../service'
import { problemsOf } from './bodies'

it.each([
  [200, undefined],
  [201, '您写的内容已超字数限制，限制字数为200'],
])('a letter of %i characters, where 200 are allowed: %s', (length, complaint) => {
  // Filled in, since `find` takes the first problem and people come first.
  const people = { gName: '李明', gCode: '4401', sName: '王秀兰', sId: 'r1' }
  const problems = problemsOf(messageKinds.letter, { ...people, content: '好'.repeat(length) }, 200)
  expect(problems.find(([isWrong]) => isWrong)?.[1]).toBe(complaint)
})
