/*
 * Lets a photo be submitted against a fake server and compares which endpoints were asked, in
 * their order.
 */
import { expect, test, vi } from 'vitest'
import { endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { submitPhoto } from './submitPhoto'

const server = vi.hoisted(() => vi.fn<(endpoint: string) => unknown>())
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askAccepted: async (endpoint: string) => server(endpoint),
  askResult: async (endpoint: string) => server(endpoint),
}))
vi.mock('@/platform/keptFiles', () => ({ keptFile: async () => new Blob(['face']) }))

test.each([
  ['goes on to its review', 'family-1', [endpointTable.uploadPhoto, endpointTable.editUserinfo]],
  ['is not given to whoever has signed in meanwhile', 'family-2', [endpointTable.uploadPhoto]],
])('an uploaded photo %s', async (_, next, asked) => {
  server.mockReset()
  store.familyinfo = { id: 'family-1' }
  // The first call is the upload. It swaps the family while it runs, as if somebody had signed in
  // meanwhile; a later call answers undefined.
  server.mockImplementationOnce(() => {
    store.familyinfo = { id: next }
    return 'address'
  })
  // With another family the submission throws, which is expected: only the calls count here.
  await submitPhoto('kept').catch(() => {})
  expect(server.mock.calls.flat()).toEqual(asked)
})
