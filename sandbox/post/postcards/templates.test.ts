/*
 * Walks through the postcard operations as the app would, from classes to templates to picture
 * files.
 */
import { expect, test } from 'vitest'
import type { Call, Data, Operation } from '../../server/operations'
import { fileAt } from '../../world/files'
import postcards from './templates'

/**
 * Only data and server are filled in, so an operation that reads more of the call needs more here.
 */
const ask = (operation: Operation | undefined, condition: Data, page: Data) =>
  (operation!({ data: { condition, page }, server: '/server/' } as unknown as Call) as Data).result

const all = { pageNo: 1, pageSize: 1000 }

test('every class has templates, and every template its pictures', () => {
  const classes: Data[] = ask(postcards.getTemplateTypeList, {}, all).data
  const found = classes.flatMap(({ templateClassifyId }) => {
    const { data } = ask(postcards.getTemplateList, { templateClassifyId }, all)
    expect(data).not.toEqual([])
    return data as Data[]
  })
  // Compares the order too: templates must stand class by class.
  expect(found).toEqual(ask(postcards.getTemplateList, { templateClassifyId: '' }, all).data)
  for (const { positiveUrl, previewUrl, backgroundUrl } of found)
    expect([positiveUrl, previewUrl, backgroundUrl].every(fileAt)).toBe(true)
})
