/**
 * The shape of a titled group of photo places; callers may narrow `Place`.
 */
export interface PhotoPlace {
  name: string
  label: string
  isRequired?: boolean
}

export interface PhotoGroup<Place extends PhotoPlace = PhotoPlace> {
  title: string
  /** May hold markup. */
  note?: string
  places: readonly Place[]
}
