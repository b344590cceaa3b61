import { expect, it } from 'vitest'
import { withoutGaps } from './gaps'

it.each([
  [
    'rows that are missing are left out, at any depth',
    [{ list: [null, { id: 1 }] }, null],
    [{ list: [{ id: 1 }] }],
  ],
  [
    'in a table each place counts',
    { rows: [null, ['09:00', 2, null, 1]] },
    { rows: [null, ['09:00', 2, null, 1]] },
  ],
])('%s', (_, received, read) => expect(withoutGaps<unknown>(received)).toEqual(read))
