/*
 * Checks which complaint about a question comes first, and which relation is sent. `entries` has
 * no problems as long as the store holds both names, and the cases change parts of it.
 */
import { beforeEach, expect, it } from 'vitest'
import { store } from '@/core/store'
import { questionProblems, questionToSend } from './question'

const entries = {
  syoufk: 'jy-qingshan',
  name: '李明',
  relation: '父母',
  otherRelation: '',
  title: '想寄一副眼镜',
  content: '可以吗？',
}
const other = { relation: '其他' }

beforeEach(() => {
  store.familyinfo = { id: 'family-1', name: '王秀兰' }
  store.userinfo = { nickName: '家属8000' }
})

// An emoji has the length 2: with 29 letters it makes 31, over 30, and 251 of them make 502, over
// 500. Lengths are checked before blanks, so a name of 21 comes before an empty title.
it.each([
  ['nothing', {}, undefined],
  ['a title as long as it may be', { title: '一'.repeat(30) }, undefined],
  ['a title in which an emoji counts twice', { title: `${'一'.repeat(29)}😀` }, '咨询标题不能超过30字'],
  ['a text in which they do', { content: '😀'.repeat(251) }, '咨询内容不能超过500字'],
  ['a long name before an empty title', { name: '一'.repeat(21), title: '' }, '服刑人姓名不能超过20字'],
  ['own words that are missing', other, '亲属关系不能为空'],
  ['own words that are too long', { ...other, otherRelation: '一'.repeat(21) }, '亲属关系不能超过20字'],
  ['no unit', { syoufk: '' }, '咨询单位不能为空'],
  ['blanks alone', { content: ' \n' }, '咨询内容不能为空'],
])('complains about %s', (_, own, problem) =>
  expect(questionProblems({ ...entries, ...own }).find(([isWrong]) => isWrong)?.[1]).toBe(problem),
)

it('cannot be asked without a name in the community', () => {
  store.userinfo = {}
  expect(questionProblems(entries)).toContainEqual([true, '昵称不能为空'])
})

// The typed relation counts under 其他 alone.
it.each([
  ['父母', '姑姑', '父母'],
  ['其他', '姑姑', '姑姑'],
])('says with %s chosen and %s typed that the asker is: %s', (relation, otherRelation, sent) =>
  expect(questionToSend({ ...entries, relation, otherRelation }).relation).toBe(sent),
)
