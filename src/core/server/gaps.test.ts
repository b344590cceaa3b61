import { expect, it } from 'vitest'
import { withoutGaps } from './gaps'

it('leaves a table as it is, since each of its places counts', () => {
  const slots = { rows: [null, ['09:00-09:30', 2, null, 1]] }
  expect(withoutGaps(slots)).toEqual(slots)
})
