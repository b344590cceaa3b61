import { openPage, vouched } from '@/core/pages'

export interface Parcel {
  /** Tracking numbers, parted by commas. */
  postcode?: string
  /** Who carries it. */
  sendType?: string
}

export const openTracking = ({ postcode, sendType }: Parcel) =>
  openPage('pages/e_mailbox/logistics', vouched({ postcode, sendType }))
