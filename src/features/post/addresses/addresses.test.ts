import { expect, it, vi } from 'vitest'
import { isRefusal, isRefusedByCode, type Reply } from '@/core/server'
import { store } from '@/core/store'
import { type MailAddress, orderAddress } from '.'
import { agreed } from './addressBook'
import { type AddressTexts, addressProblems } from './form/addressFields'

vi.mock('@/ui', () => ({}))

const full: AddressTexts = {
  inName: '李明',
  inZipCode: '510440',
  inAddress: '广东省广州市白云区',
  inDetAddress: '青山监狱三监区',
  outName: '王秀兰',
  outPhone: '13800138000',
  outZipCode: '510630',
  outAddress: '广东省广州市天河区',
  outDetAddress: '和平路12号',
}

it.each<[Partial<AddressTexts>, string | undefined]>([
  [{}, undefined],
  [{ outPhone: '110' }, undefined],
  [{ outPhone: '138001380001' }, '您输入的手机号码格式不正确'],
  [{ inZipCode: '51044' }, '您输入收件邮编格式不正确！'],
  [{ outZipCode: '51063O' }, '您输入寄件邮编格式不正确！'],
  [{ inDetAddress: ' ', outName: '', inZipCode: '5' }, '收件人所在详细地址不能为空！'],
])('an address with %j: %s', (own, said) => {
  expect(addressProblems({ ...full, ...own }).find(([isWrong]) => isWrong)?.[1]).toBe(said)
})

it.each([
  ['what was picked', { id: 'c' }, ['0', '1', '1'], 'c'],
  ['the last default', {}, ['0', '1', 1, '0'], '2'],
  ['the first', {}, ['0', 0], '0'],
  ['none', {}, [], undefined],
])('an order goes to %s', (_, picked: { id?: string }, defaults, id) => {
  store.actaddress = picked.id ? { ...full, ...picked } : {}
  const book = defaults.map((isDefault, at): MailAddress => ({ ...full, id: String(at), isDefault }))
  expect(orderAddress(book)?.id).toBe(id)
})

it.each([
  ['a no', { status: 0 }, false],
  ['neither yes nor no', null, true],
])(
  'takes %s for a refusal, and looks whether it was done where it does not say so',
  async (_, result, looks) => {
    const reply = { status: 1, code: 200, message: '地址不存在', result } as Reply<{ status: number } | null>
    const failure: unknown = await agreed(Promise.resolve(reply)).catch((reason) => reason)
    expect([isRefusal(failure), isRefusedByCode(failure)]).toEqual([true, looks])
  },
)
