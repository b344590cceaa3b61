import { expect, test, vi } from 'vitest'
import { api } from '@/core/server'
import { store } from '@/core/store'
import { findWay } from './findWay'

const answering = (result: unknown) => ({ status: 1, code: 200, message: '', result }) as never
const linkedUnits = vi.spyOn(api.familyphone, 'get_linked_syou_list')
const applications = vi.spyOn(api.familyphone, 'get_family_verify_list')

test.each<[string, { units?: string[]; sent?: string[] }, string]>([
  ['neither a unit nor an application', {}, '请先关联'],
  ['a unit of which nobody is listed', { units: ['centre'] }, '亲人在哪里'],
  ['an application under review', { sent: ['N', 'W'] }, '正在审批'],
  ['refused and cancelled ones', { sent: ['N', 'Q'] }, '您的身份登记未通过'],
  ['an expired one', { sent: ['O'] }, '您的身份登记已过期'],
  ['an accepted one', { sent: ['N', 'Y'] }, '请先关联'],
])('with %s', async (_, { units = [], sent = [] }, told) => {
  store.familyinfo = { idcard: '440106196803120028' }
  linkedUnits.mockResolvedValue(answering(units.map((syoufk) => ({ syoufk }))))
  applications.mockResolvedValue(
    answering({ data: sent.map((result) => ({ result, syoutype: 'JIEDUSUO' })) }),
  )
  expect((await findWay()).before).toContain(told)
})
