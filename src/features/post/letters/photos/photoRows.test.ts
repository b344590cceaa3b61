/*
 * Checks that usePhotoRows, which hands out plain addresses for showing, still keeps the address
 * that an order needs. Uploads return the full address, and writing a list of those back to
 * `addresses` has to rebuild the matching rows.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { askResult } from '@/core/server'
import { type PhotoRow, usePhotoRows } from './photoRows'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

const photo = (name: string) => ({ name, path: '', file: new File(['x'], name) })
const row = (name: string) => ({ photoUrl: `/${name}`, absImgUrl: `https://host/${name}` })

test('each photo keeps both its addresses, in whatever order they arrive, go and come back', async () => {
  const old = { ...row('old'), id: '1' }
  const rows = ref<PhotoRow[]>([old])
  const { addresses, upload } = usePhotoRows(rows, 'absImgUrl')
  const send = (name: string) => {
    const stored = { relativePath: `/${name}`, absolutePath: `https://host/${name}` }
    // Queued for one call, so two uploads at once each take their own answer.
    vi.mocked(askResult).mockResolvedValueOnce(stored)
    return upload(photo(name), () => {})
  }
  const [a, b] = await Promise.all([send('a'), send('b')])
  // Added in reverse order of upload, so rows have to be matched by address and not by arrival.
  addresses.value = [...addresses.value, b!, a!]
  expect(rows.value).toEqual([old, row('b'), row('a')])
  addresses.value = [a!, 'https://host/old']
  expect(rows.value).toEqual([row('a'), old])
})

test('a photo that could be shown but not ordered has not arrived', async () => {
  // No relativePath, so no row is made and the upload yields an empty address.
  vi.mocked(askResult).mockResolvedValueOnce({ absolutePath: 'https://host/a' })
  const { upload } = usePhotoRows(ref([]), 'photoAbUrl')
  expect(await upload(photo('a'), () => {})).toBe('')
})
