import type { Route } from '@/core/pages'
import type { Place } from '../records/recordKind'

interface Entry {
  title: string
  text: string
}

/** Everything in which the menu of one kind of video visit differs from another. */
export interface Menu {
  title: string
  /** The name under which the server keeps its banners, and the page that tells more about one. */
  column: string
  article: Route
  guide: Place
  /** Where the service is opened depends on whether the family has a unit already. */
  opening: Entry & { withUnit: Place; withoutUnit: Place; failure: string }
  booking: Entry & { place: Place }
  records: Entry & { place: Place }
}
