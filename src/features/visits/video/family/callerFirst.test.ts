/*
 * Checks that `callerFirst` moves the caller's entry to the front and leaves the others in their
 * order. The joined ids compare order and completeness at once.
 */
import { expect, it } from 'vitest'
import { callerFirst } from './callerFirst'

const father = { id: 'father', name: '李国华', idcard: '1' }
const mother = { id: 'mother', name: '王秀兰', idcard: '2' }
const sister = { id: 'sister', name: '李静', idcard: '3' }
/**
 * Shares the mother's number under another name, so the number alone cannot tell the two apart.
 */
const alias = { id: 'alias', name: '王兰', idcard: '2' }
const unnumbered = { id: 'unnumbered', name: '王秀兰', idcard: '' }
const caller = { name: '王秀兰', idcard: '2' }

// In the last row both numbers are empty and therefore equal, yet that must not count as a match.
it.each([
  ['by number', [father, sister, mother], caller, 'mother father sister'],
  ['by number, whatever the name', [father, alias], caller, 'alias father'],
  [
    'by number and name where the number stands twice',
    [father, alias, mother],
    caller,
    'mother father alias',
  ],
  ['by name where nobody has the number', [father, unnumbered], caller, 'unnumbered father'],
  ['nobody for a stranger', [father, sister], caller, 'father sister'],
  ['nobody by an empty number', [father, unnumbered], { name: '', idcard: '' }, 'father unnumbered'],
])('puts the caller first: %s', (_, members, person, order) =>
  expect(
    callerFirst(members, person)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(order),
)
