/*
 * Pins down what the application forms demand and what they send. `filled` makes entries that pass
 * in all of them, and each case changes a few. The tests then look at the first problem told, at
 * the sides for the document camera, or at the record for the server.
 */
import { describe, expect, test } from 'vitest'
import { type Entries, newEntries } from '../entries'
import { receptionForm, registrationForm } from './registrationForm'
import { relationForm } from './relationForm'
import { stepForms } from './stepForms'

const forms = {
  card: stepForms.idcard,
  permit: stepForms.taiwancard,
  relation: relationForm,
  registration: registrationForm,
  reception: receptionForm,
}
type Name = keyof typeof forms

const unit = { syoufk: 'jy-1', syoufkname: '青山监狱', selecttype: 'JIANYU' }
const documents = { idcardhead: 'head', idcardtail: 'tail', headpic: 'face' }
/**
 * One more than `tooManyProofs` allows. The three documents do not count, because `filledProofs`
 * looks only at the names in `proofNames`.
 */
const fourProofs = { ...documents, ownPage: 'a', inmatePage: 'b', marriage: 'c', more: 'd' }

/**
 * The changes are spread last and not merged in depth: a case that gives `photos` or `unit`
 * replaces the whole object and must repeat what it wants to keep.
 */
const filled = (changes: Partial<Entries> = {}) =>
  newEntries({
    unit,
    name: '王秀兰',
    idCard: '44010619680312002x',
    phone: '13800138000',
    relation: '(外)祖父母',
    perinfoname: '李明',
    perinfoidcard: '4401000123',
    photos: { ...documents, marriage: 'c' },
    ...changes,
  })

/**
 * A problem is a pair of a flag and its message, and the first raised flag wins, so the order of
 * `problems` matters here. `undefined` means that the form takes the entries.
 */
const firstProblem = (form: Name, changes?: Partial<Entries>) =>
  forms[form](filled(changes)).problems.find(([isWrong]) => isWrong)?.[1]

describe.each(Object.keys(forms) as Name[])('the %s form', (form) => {
  test('takes a grandparent, although the entry holds brackets', () => {
    expect(firstProblem(form)).toBeUndefined()
  })

  // Brackets are refused in typed words only: "(叔)" fails, while the listed "(外)祖父母" passes above.
  // The typed words then take the place of "其他" in the record.
  test('checks the words typed for another relation, and sends those', () => {
    expect(firstProblem(form, { relation: '其他', otherRelation: '(叔)' })).toContain(
      '关系请不要输入特殊字符',
    )
    expect(firstProblem(form, { relation: '其他' })).toContain('关系')
    expect(forms[form](filled({ relation: '其他', otherRelation: '叔叔' })).record.relation).toBe('叔叔')
  })

  test('wants a proof of relatives only', () => {
    expect(firstProblem(form, { photos: documents })).toContain('相关证明资料')
    expect(firstProblem(form, { photos: documents, relationType: 'unrelate' })).toBeUndefined()
  })
})

/**
 * Eight digits make a valid phone only with a fitting prefix, and `newEntries` starts with "+86",
 * so the phone cases name their own.
 */
const abroad = { isMainland: false, idCard: 'H12345678', phone: '61234567' }
const wantsPhoneProof = { ...unit, phoneRealname: 'Y' }

// The wording differs from form to form, hence the full messages. "𬎆" takes two UTF-16 units and
// "〇" lies outside the main block of ideographs, so a narrow pattern for names would refuse both.
// The prefix counts only for applicants from abroad: a mainland 61234567 fails despite "+852". A
// number may carry its area code itself, but what follows is checked too: 85261234567 passes,
// 85201234567 does not. Four proofs are too many for some forms, yet not for registration.
test.each<[Name, Partial<Entries>, string | undefined]>([
  ['card', { perinfotype: 'idcard', perinfoidcard: '' }, '请输入正确的服刑人员身份证号码'],
  ['permit', { perinfotype: 'idcard', perinfoidcard: '' }, '请输入服刑人员身份证号或编号'],
  ['card', { perinfoidcard: '44，01' }, '服刑人员身份证号或编号请不要输入特殊字符,或空格'],
  ['card', { perinfoidcard: '44-01_1' }, undefined],
  ['relation', { perinfoidcard: '44-01' }, '服刑人员编号请不要输入特殊字符或空格'],
  ['registration', { perinfoidcard: '44_01' }, '服刑人员身份证号或服刑人员编号请不要输入特殊字符或空格'],
  ['relation', { perinfoname: '阿里·木' }, undefined],
  ['relation', { perinfoname: '王〇𬎆' }, undefined],
  ['registration', { name: '王〇𬎆' }, undefined],
  ['reception', { name: '王〇𬎆' }, undefined],
  [
    'relation',
    { perinfoname: '李 明', unit: { ...unit, selecttype: 'JIEDUSUO' } },
    '学员姓名请不要输入特殊字符或空格',
  ],
  ['registration', { unit: { ...unit, syoufk: '', selecttype: 'KANSOUSUO' } }, '请选择羁押人员单位'],
  ['card', { photos: fourProofs }, '最多支持3张证明资料,请删除多余图片'],
  ['relation', { photos: fourProofs }, '最多支持3张证明资料,请删除多余图片'],
  ['registration', { photos: fourProofs }, undefined],
  ['permit', { photos: { idcardhead: 'head', marriage: 'c' } }, '请上传台湾入境事务处人事登记证明'],
  ['reception', { photos: fourProofs }, '最多支持3张证明资料,请删除多余图片'],
  ['reception', { photos: { marriage: 'c' } }, '请上传本人照片'],
  ['registration', { unit: wantsPhoneProof }, '请上传手机号码实名材料'],
  ['registration', { unit: wantsPhoneProof, relationType: 'unrelate' }, undefined],
  ['registration', { ...abroad, phoneType: '+853' }, undefined],
  ['registration', { ...abroad, phoneType: '+86' }, '请输入正确手机号'],
  ['registration', { ...abroad, phone: '13800138', phoneType: '+852' }, '请输入正确手机号'],
  ['registration', { phone: '61234567', phoneType: '+852' }, '请输入正确手机号'],
  ['registration', { phone: '85261234567' }, undefined],
  ['registration', { phone: '85461234567' }, '请输入正确手机号'],
  ['registration', { phone: '85201234567' }, '请输入正确手机号'],
  ['reception', { ...abroad, phone: '85361234567', phoneType: '+852' }, undefined],
])('%s with %j: %s', (form, changes, problem) => {
  expect(firstProblem(form, changes)).toBe(problem)
})

// The sides follow the applicant's document: "y" and "n" for the mainland card, "h" twice for the
// other one. `undefined` means that the place does not use that camera.
test.each<[Name, Partial<Entries>, (string | undefined)[]]>([
  ['relation', {}, ['y', 'n']],
  ['reception', {}, ['y', 'n']],
  ['reception', abroad, ['h', 'h']],
  ['registration', {}, [undefined, undefined]],
])('%s with %j lets the camera for documents take the sides %j', (form, changes, sides) => {
  expect(forms[form](filled(changes)).documents.places.map(({ side }) => side)).toEqual(sides)
})

test.each<[Name, string]>([
  ['relation', 'other'],
  ['registration', 'phone'],
])('%s sends its proofs in their order, that of the phone as "%s"', (form, kind) => {
  // The photos are deliberately out of order, and one is empty. `filledProofs` walks `proofNames`,
  // so "o", "p" and "i" come out in that order and the empty one is dropped. `index` has no kind
  // of its own and becomes "other"; `phoneOwner` does too, unless the form names a kind for it.
  const photos = { ...documents, index: 'i', phoneOwner: 'p', inmatePage: '', ownPage: 'o' }
  expect(forms[form](filled({ photos })).record.datainfo).toEqual([
    { photo: 'o', note: '', type: 'booklet' },
    { photo: 'p', note: '', type: kind },
    { photo: 'i', note: '', type: 'other' },
  ])
})

// "h1 2" loses its blank and gains a capital in the permit form, while the card form keeps its
// small "x". From abroad, 61234567 with "+853" is sent as 85361234567, but a number that already
// begins with 853 stays as it is, even under "+852". For a mainland applicant the chosen prefix
// has no effect.
test.each<[Name, Partial<Entries>, object]>([
  ['card', {}, { idcard: '44010619680312002x', datatype: '1', area: '', address: '' }],
  [
    'permit',
    { isMainland: false, idCard: 'h1 2' },
    { idcard: 'H12', datatype: '2', birth: 'head', hktTraffic: 'tail' },
  ],
  ['registration', { ...abroad, phoneType: '+853' }, { phone: '85361234567', photo: '' }],
  ['registration', { ...abroad, phone: '85361234567', phoneType: '+852' }, { phone: '85361234567' }],
  ['registration', { phoneType: '+852' }, { phone: '13800138000' }],
  ['reception', { ...abroad, phone: '138 0013 8000', phoneType: '+852' }, { phone: '13800138000' }],
  ['reception', {}, { photo: 'face', relation: '(外)祖父母' }],
])('%s with %j sends %j', (form, changes, sent) => {
  // Only the fields that a case names are compared, so other fields of the record may change
  // unnoticed.
  expect(forms[form](filled(changes)).record).toMatchObject(sent)
})
