/*
 * Tests both on-site forms from typed entries to the problem told first and the request sent.
 * `filled` builds entries that are complete, applies a test's changes and tidies them as the
 * submitting tap does; `firstProblem` and `requestOf` then work on the result. So each case names
 * only what differs from a form without problems.
 */
import { beforeEach, expect, test } from 'vitest'
import { store } from '@/core/store'
import { type Companion, type Entries, newEntries, removeCompanion, type TypedVisitor, tidy } from './entries'
import { problemsOf, requestOf } from './onSiteForm'
import { type FormName, forms } from './onSiteForms'

beforeEach(() => {
  // Set anew each time, because one test below replaces the account by one without a name.
  store.familyinfo = { id: 'family-1', name: '王秀兰', phone: '13800138000', idcard: '44010619680312002X' }
})

/**
 * Two different numbers that pass the check, so that companions raise no problem of their own
 * unless a test changes them.
 */
const idCards = ['44010619700101001X', '44010619720202002X']
const identity = { emblem: 'e', portrait: 'p' }
/**
 * Holds the companion photos that either form asks for; each form picks its own places by name.
 */
const allPhotos = { ...identity, workFront: 'f', workBack: 'b', marriage: 'm' }

interface Changes extends Partial<Omit<Entries, 'visitor' | 'companions'>> {
  visitor?: Partial<TypedVisitor>
  /** Whoever is named here is shown, and lacks nothing but what is said. */
  companions?: (Partial<Companion> | undefined)[]
}

/**
 * The changes are merged one level deep: a test that gives `photos` replaces them all, so `{
 * portrait: 'p' }` leaves neither the emblem nor any proof.
 */
function filled({ visitor, companions = [], ...changes }: Changes = {}): Entries {
  const entries = newEntries()
  Object.assign(entries, { unit: { syoufk: 'jy-1', syouname: '青山监狱' }, perinfoname: '李明' })
  Object.assign(entries, { perinfoidcard: '4401000123' }, changes)
  // Beside the identity card there are further photos, since both forms want at least one proof
  // from the visitor.
  Object.assign(entries.visitor, { photos: { ...identity, marriage: 'm', letter: 'l' } }, visitor)
  companions.forEach((companion, index) => {
    const whole = { isShown: true, name: `随行${index + 1}`, idCard: idCards[index], photos: allPhotos }
    // An undefined entry leaves the companion at that position hidden, which lets a test show the
    // second one alone.
    if (companion) Object.assign(entries.companions[index]!, whole, companion)
  })
  tidy(entries)
  return entries
}

/**
 * Problems are pairs of a flag and its words, in the order of telling; the first true flag wins,
 * and undefined means that nothing is wrong.
 */
const firstProblem = (form: FormName, changes?: Changes) =>
  problemsOf(forms[form], filled(changes)).find(([isWrong]) => isWrong)?.[1]

const both: FormName[] = ['relatives', 'official']
const noUnit = { syoufk: '', syouname: '' }

// Several cases fix the order too. With neither unit nor name, the unit is told first. An empty
// inmate number is told as missing for the type `code`, but as an incorrect identity number for
// `idcard`, whose check comes earlier. A hidden first companion does not shift the numbering: the
// second is still called 2. The last case shows that equal numbers are found despite a trailing
// blank, as tidying comes before the comparison.
test.each<[FormName[], Changes, string | undefined]>([
  [both, {}, undefined],
  [both, { unit: noUnit, perinfoname: '' }, '请选择单位'],
  [both, { perinfoname: '李 明' }, '服刑人员姓名请不要输入特殊字符,或空格'],
  [both, { perinfoname: '阿里・木\u2060' }, undefined],
  [both, { perinfoname: '王〇𬎆' }, undefined],
  [both, { perinfoname: '' }, '请输入服刑人员姓名'],
  [both, { perinfoidcard: '44-01' }, '服刑人员身份证号/编号请不要输入特殊字符,或空格'],
  [both, { perinfoidcard: ' AB12.34 ' }, undefined],
  [both, { perinfoidcard: '' }, '请输入服刑人员身份证号或编号'],
  [both, { perinfoidcard: '', perinfotype: 'idcard' }, '请输入正确的服刑人员身份证号码'],
  [['relatives'], { visitor: { relation: '其他', photos: {} } }, '请填写与服刑人员的亲属关系'],
  [['official'], { visitor: { relation: '其他' } }, undefined],
  [['official'], { visitor: { name: '周国平' } }, '请输入会见人身份证号'],
  [['official'], { visitor: { idCard: idCards[0] } }, '请输入会见人姓名'],
  [['official'], { visitor: { name: '周国平', idCard: '4401' } }, '请输入正确的会见人身份证号码'],
  [both, { visitor: { photos: { portrait: 'p' } } }, '请提交身份证正面'],
  [both, { visitor: { photos: { emblem: 'e' } } }, '请提交身份证反面'],
  [both, { visitor: { photos: identity } }, '请提交相关证明资料 '],
  [both, { visitor: { photos: { ...identity, more: 'o' } } }, undefined],
  [both, { companions: [{ name: '' }] }, '请输入随行人员信息1姓名'],
  [both, { companions: [undefined, { idCard: '' }] }, '请提交随行人员信息2的身份证号'],
  [both, { companions: [{ idCard: '123' }] }, '请输入正确的随行人员信息1身份证号码'],
  [['relatives'], { companions: [{ relation: '其他' }] }, '请提交随行人员信息1与服刑人员的关系'],
  [['relatives'], { companions: [{ photos: identity }] }, '请提交相关证明资料 '],
  [['official'], { companions: [{ photos: { ...allPhotos, workBack: '' } }] }, '请提交工作证反面'],
  [both, { companions: [{}, { idCard: idCards[0] }] }, '两名随从人员的身份号码一致，请勿重复填写'],
  [both, { companions: [{}, { idCard: `${idCards[0]} ` }] }, '两名随从人员的身份号码一致，请勿重复填写'],
])('%s with %j: %s', (names, changes, problem) => {
  // The form's name is the message of the assertion, so a failure shows which of the two it was.
  for (const name of names) expect(firstProblem(name, changes), name).toBe(problem)
})

// The photos are entered as more, marriage, emblem, portrait, yet are sent in the order of the
// form's places. Only the shown companion is sent, and the blank before the inmate's number stays.
test('relatives come as the account, with their relation and the photos in their order', () => {
  const entries = filled({
    perinfoidcard: ' 4401000123',
    visitor: { relation: '其他', otherRelation: '舅舅', photos: { more: 'o', marriage: 'm', ...identity } },
    companions: [undefined, { relation: '子女' }],
  })
  expect(requestOf(forms.relatives, entries)).toEqual({
    syoufk: 'jy-1',
    perinfoname: '李明',
    percode: ' 4401000123',
    creuser: 'family-1',
    type: 'meeting',
    family: [{ name: '王秀兰', phone: '13800138000', idcard: '44010619680312002X', relation: '舅舅' }],
    meeterinfo: [
      { type: 'front', photo: 'e' },
      { type: 'back', photo: 'p' },
      { type: 'marrry', photo: 'm' },
      { type: 'other', photo: 'o' },
    ],
    followman: [
      {
        name: '随行2',
        idcard: idCards[1],
        relation: '子女',
        photo: '["e","p","m"]',
        type: '["front","back","marrry"]',
      },
    ],
  })
})

// Four photos but two kinds: `requestOf` leaves out a kind that a place lacks, so the two lists
// differ in length and `type` covers only the identity card.
test('on official business the work cards of a companion are sent without a kind', () => {
  const visitor = { workUnit: '律师事务所', workAddress: '天河路1号', matter: '询问' }
  expect(requestOf(forms.official, filled({ visitor, companions: [{}] }))).toMatchObject({
    type: 'unrelated',
    unit: '律师事务所',
    address: '天河路1号',
    matter: '询问',
    followman: [
      { name: '随行1', idcard: idCards[0], phone: '', photo: '["e","p","f","b"]', type: '["front","back"]' },
    ],
  })
})

const account = { name: '王秀兰', phone: '13800138000', idcard: '44010619680312002X' }
const typed = { name: '周国平', idCard: ` ${idCards[0]}` }

// A phone number alone, or a blank name, does not make another visitor: the account comes. With a
// name and identity number typed, that person comes, and the account's phone fills in only where
// none is typed.
test.each<[Partial<TypedVisitor>, object]>([
  [{ phone: '13900139000' }, account],
  [{ name: ' ' }, account],
  [typed, { name: '周国平', phone: '13800138000', idcard: idCards[0] }],
  [
    { ...typed, phone: '13900139000' },
    { name: '周国平', phone: '13900139000', idcard: idCards[0] },
  ],
])('the visitor on official business with %j is %j', (visitor, sent) => {
  // The entries must also pass the form's checks, or such a request would not be reached.
  expect(firstProblem('official', { visitor })).toBeUndefined()
  expect(requestOf(forms.official, filled({ visitor })).family).toEqual([sent])
})

// With no name or identity number in the account there is nobody to fall back on, so the form asks
// for a visitor.
test('an account without a real name cannot come on business unless somebody is typed', () => {
  store.familyinfo = { id: 'family-1', phone: '13800138000' }
  expect(firstProblem('official')).toBe('请输入会见人姓名')
  expect(firstProblem('official', { visitor: typed })).toBeUndefined()
})

test('a companion who is removed and added again is empty, but for the relation that is still shown', () => {
  const entries = filled({ companions: [{ relation: '子女' }] })
  const [companion] = entries.companions
  // Works on the object inside `entries`, so the request built next no longer counts this
  // companion.
  removeCompanion(companion!)
  expect(requestOf(forms.relatives, entries)).not.toHaveProperty('followman')
  // Stands for adding them again, which changes nothing but the flag.
  companion!.isShown = true
  expect(companion).toMatchObject({ name: '', idCard: '', photos: {}, relation: '子女' })
})
