/*
 * Checks that links are kept per service: a relative's inmate becomes callable only through the
 * family phone's link, which is the default when no service is named.
 */
import { expect, test } from 'vitest'
import './demoFamily'
import { link, linkedInmates, unitsOf, unlink } from './links'
import { accounts, addInmate, addRelative } from './people'

test('a relative can call only after opening the family phone there, whatever else is open', () => {
  const family = accounts[0]!
  const callable = () => linkedInmates(family).map(({ name }) => name)
  addRelative(
    addInmate({ code: '1', name: '李亮', idcard: '', syoufk: 'jy-beihu', area: '' }),
    '父母',
    family,
  )
  link(family, 'jy-beihu', 'ycService')
  expect(callable()).toEqual(['李明'])

  // Linking twice must not list the inmate or unit twice, and unlinking ycService must leave this
  // link alone.
  link(family, 'jy-beihu')
  link(family, 'jy-beihu')
  unlink(family, 'ycService')
  expect(callable()).toEqual(['李明', '李亮'])
  expect(unitsOf(family).map(({ name }) => name)).toEqual(['青山监狱', '北湖监狱'])
  expect(unitsOf(family, 'ycService')).toEqual([])
})
