import { http3, unrefused } from '@/core/server'
import { noServer } from './serverOf'

interface UnitWish {
  filter: object
  params?: { pageNo: number; pageSize: number }
}

/** Asks a unit's own server, in the envelope that its services for meetings want. It does not know who asks. */
export async function askUnit<Result>(server: string, endpoint: string, wish: UnitWish) {
  if (!server) throw noServer()
  return unrefused(await http3<Result | null>(server, endpoint, { json: { data: wish } }))
}
