/** A coupon that the server has pushed to the family. "Cover" is the closed envelope, "collar" the card within. */
export interface PushedEnvelope {
  couponId: string
  tmRedpacketReceiveId: string
  absoluteCoverPhotoUrl?: string
  coverBigTag?: string
  coverSmallTag?: string
  absoluteCollarPhotoUrl?: string
  collarBigTag?: string
  collarSmallTag?: string
  expireDay?: number
  /** Yuan off, from an order of `threshold` on. */
  conValue?: number
  threshold?: number
  /** Where it can be used: a page of the app, unless the type says that it is one of the web. */
  nowJumpType?: string
  nowJumpUrl?: string
}

export interface Envelope {
  pushed: PushedEnvelope
  state: 'closed' | 'claiming' | 'open'
  isPutAway?: boolean
  claim(): unknown
}
