import { useSnapshot } from '@/core/pages'
import { store } from '@/core/store'

interface OnSiteCompanion {
  name: string
  idcard: string
  /** Of relatives. */
  relation?: string
  /** On official business. */
  phone?: string
  /** Lists as JSON: the addresses of the photos, and what they show. */
  photo: string
  type: string
}

/** A visit in person as the server takes it. The form prepares it; the time is added last. */
export interface OnSiteRequest {
  syoufk: string
  /** The inmate's name, and their number or that of their identity card, as typed. */
  perinfoname: string
  percode: string
  creuser: string
  /** Of relatives, or on official business. */
  type: 'meeting' | 'unrelated'
  /** On official business: where the visitor works, and what it is about. */
  unit?: string
  address?: string
  matter?: string
  /** The visitor; only relatives have a relation. */
  family: [{ name: string; phone: string; idcard: string; relation?: string }]
  /** The visitor's photos. */
  meeterinfo: { type: string; photo: string }[]
  /** Absent when nobody comes along. */
  followman?: OnSiteCompanion[]
  appointdate?: string
}

export function prepareRequest(request: OnSiteRequest) {
  store.location_meetting_peo = request
}

/** For the pages that only open once a form has prepared one. */
export const usePreparedRequest = () => useSnapshot(() => store.location_meetting_peo as OnSiteRequest)
