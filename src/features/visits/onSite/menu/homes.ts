/*
 * Holds the contents of the two home pages for visits in person as plain data: the ways to book
 * and one way to the records. The booking routes lead to notices, which come before a form.
 * Arraignments and court sessions have entries and notices of their own, though both go on to the
 * relatives' form.
 */
import type { Route } from '@/core/pages'

interface Entry {
  title: string
  text: string
  route: Route
}

export interface OnSiteHome {
  title: string
  bookings: Entry[]
  records: Entry
}

/** For relatives. */
export const visits: OnSiteHome = {
  title: '现场会见预约',
  bookings: [
    {
      title: '现场会见预约',
      text: '帮助服刑人员家属，提供场所内会见预约',
      route: 'pages/meetingPackage/meeting-know/metting_know_face',
    },
  ],
  records: {
    title: '会见预约记录',
    text: '在线查询现场会见预约记录',
    route: 'pages/meetingPackage/location_meeting/location_record',
  },
}

/** For those who come on business. */
export const officialDuties: OnSiteHome = {
  title: '外来执行公务预约',
  bookings: [
    {
      title: '非亲属会见预约',
      text: '提供非家属会见预约',
      route: 'pages/meetingPackage/official_duties/unrelated_instructions',
    },
    {
      title: '提审预约',
      text: '提供提审预约',
      route: 'pages/meetingPackage/official_duties/arraign_instructions',
    },
    {
      title: '开庭预约',
      text: '提供开庭预约',
      route: 'pages/meetingPackage/official_duties/court_instructions',
    },
  ],
  records: {
    title: '预约记录',
    text: '在线查询预约记录',
    route: 'pages/meetingPackage/official_duties/reservation_record',
  },
}
