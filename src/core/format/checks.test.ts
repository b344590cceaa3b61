/*
 * Runs the checks and tidying functions for phone numbers, identity cards, passwords, names and
 * addresses against sample texts. Table rows carry the function to call, so one test body serves
 * several functions.
 */
import { expect, it } from 'vitest'
import { IsURL, isIdCard, isPassword, isPhoneNumber, tidyIdCard, tidyName, tidyPhone, validateTel } from '.'

/**
 * Each row holds a check, its label for the title, texts to accept and texts to refuse.
 * "1366123456" ends like an eight-digit number, "66123456", so the length test alone refuses it.
 * The long address of 2440 signs must be refused without endless backtracking.
 */
const cases: [(text: string) => boolean, string, string[], string[]][] = [
  [
    isPhoneNumber,
    'phone numbers',
    ['13800138000', '+8613800138000', '+85291234567', '0912345678', '612345'],
    ['12800138000', '13800138000a', '1380013800', '1366123456', '13612345', ''],
  ],
  [
    isPassword,
    'passwords',
    ['family2026', '________', '12345678!'],
    ['12345678', 'abcdefgh', '!@#$%^&*', 'abc123', 'family 2026', 'a12345678901234567890'],
  ],
  [
    isIdCard,
    'identity card numbers',
    ['110101199003077758', '11010119900307775x'],
    ['110101199013077758', '110101199003327758', '010101199003077758', '1101011990030777'],
  ],
  [
    (text) => validateTel(text).pass,
    'telephone numbers',
    ['0755-12345678', '075512345678', '13800138000'],
    ['12345', ''],
  ],
  [
    IsURL,
    'server addresses',
    ['https://meeting.example.com:8443/api/', 'http://localhost:5173/unit/1/', '10.0.0.1'],
    ['', '尚未开通', 'https://', `${'a'.repeat(60)}!`.repeat(40)],
  ],
]

// Comparing the filtered list with an empty one makes a failure name the offending texts.
it.each(cases)('%o tells %s from others', (check, _, right, wrong) => {
  expect(right.filter((text) => !check(text))).toEqual([])
  expect(wrong.filter((text) => check(text))).toEqual([])
})

// A text whose tidied form still fails comes back untouched: hyphens are not removed, and a lone
// invisible sign would leave nothing.
it.each([
  [tidyIdCard, ' ４４０１０６ 19680312\u3000００２ｘ', '44010619680312002x'],
  [tidyIdCard, '440106-19680312-0028', '440106-19680312-0028'],
  [tidyIdCard, '１１０１ 77', '１１０１ 77'],
  [tidyPhone, '\u202d138 0013 ８０００\u202c', '13800138000'],
  [tidyPhone, '０755-1234 567', '０755-1234 567'],
  [tidyPhone, '\u200b', '\u200b'],
  [tidyName, '买买提•吐尔逊・阿卜杜．热合曼\u2060', '买买提·吐尔逊·阿卜杜·热合曼'],
  [tidyName, 'Ｊ. 李 明', 'Ｊ. 李 明'],
])('%o makes of "%s" "%s"', (tidy, typed, meant) => expect(tidy(typed)).toBe(meant))

// "13612345" ends in "612345", which passes behind +853.
it('asks for eleven digits on the mainland only', () => {
  expect(['+86', '+853'].map((prefix) => isPhoneNumber('13612345', prefix))).toEqual([false, true])
})

// "9612345" shows that the whole text counts: its last six digits would pass behind other
// prefixes.
it.each([
  ['51234567', true],
  ['41234567', true],
  ['61234567', true],
  ['13800138000', true],
  ['31234567', false],
  ['9612345', false],
  ['512345678', false],
])('behind +852, %s passes: %s', (text, passes) => expect(isPhoneNumber(text, '+852')).toBe(passes))

it('says what is wrong with a telephone number, and nothing about an empty one', () => {
  expect([validateTel('12345').msg, validateTel('').msg]).toEqual(['电话号码验证有误', ''])
})
