/*
 * Checks which complaint comes first for a typed nickname or signature, as the order of the
 * problems decides what people read.
 */
import { describe, expect, test } from 'vitest'
import { profileTexts, type TextName } from './texts'

/**
 * Answers the words of the first problem that holds, or undefined where none does.
 */
const objection = (name: TextName, typed: string, before = '') =>
  profileTexts[name].problems(typed, before).find(([isWrong]) => isWrong)?.[1]

const tooLong = '昵称最多10个汉字/20个字母'
const odd = '昵称不能含有特殊字符'

describe('a nickname', () => {
  // Ten ideographs weigh 10 and pass, one small letter more makes 10.5. Twenty small letters or
  // digits weigh 10 as well, eleven capitals 11.
  test.each([
    ['  ', '请输入昵称'],
    ['平安abc', undefined],
    [' 平安 ', undefined],
    ['平 安', odd],
    ['平安😀', odd],
    ['平安Ａ', odd],
    ['平安是福家和万事兴了', undefined],
    ['平安是福家和万事兴了a', tooLong],
    ['ABCDEFGHIJK', tooLong],
    ['abcdefghij0123456789', undefined],
    ['abcdefghij01234567890', tooLong],
    ['盼归', '新昵称不能与旧昵称一致'],
  ])('"%s" is answered with %s', (typed, words) => expect(objection('nickName', typed, '盼归')).toBe(words))
})

test('a signature takes 100 characters, without the blanks around it', () => {
  expect(objection('signature', `  ${'好'.repeat(100)}  `)).toBeUndefined()
  expect(objection('signature', '好'.repeat(101))).toBe('签名字数不能大于100')
  expect(objection('signature', '  ')).toBe('签名不为空')
})
