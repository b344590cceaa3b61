import { expect, it, vi } from 'vitest'
import { api } from '@/core/server'
import { unitsOfType } from './chooser/searches'
import { openedUnits } from './opened'

const ask = vi.spyOn(api.common, 'get_service_opened_syou_list')
ask.mockResolvedValue({ status: 1, code: 200, message: '', result: null })

const inChooser = unitsOfType('JIEDUSUO').find
const inBooking = openedUnits.bind(undefined, 'JIEDUSUO')

it.each([
  ['a province', inChooser, { mapId: '440000', text: '新生' }, { mapId: '440000' }],
  ['a name', inChooser, { mapId: '', text: '新生' }, { filter: '新生' }],
  ['all units, once the name is gone', inChooser, { mapId: '', text: '' }, { mapId: '' }],
  ['the same for a booking', inBooking, { mapId: '', text: '' }, { filter: '' }],
])('asks for %s', async (_, find, wish, sent) => {
  expect(await find(wish)).toEqual([])
  const { latitude, longitude, type, syouTypes, ...where } = ask.mock.lastCall![0]!
  expect(where).toEqual(sent)
})
