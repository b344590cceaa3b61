import { http } from '@/core/server'
import { unitTypes } from '@/features/family/units'

/** What the two kinds of centre are called by, in the app and on the server. */
export const centres = {
  rehabilitation: {
    person: unitTypes.JIEDUSUO.person,
    folder: 'pages/meetingPackage/jiedusuo_meeting',
    phoneFolder: 'pages/drugPackage/drug_visit',
    unitType: 'JIEDUSUO',
    rulesType: 'yctsnotice',
  },
  detention: {
    person: unitTypes.KANSOUSUO.person,
    folder: 'pages/meetingPackage/kansousuo_meeting',
    phoneFolder: 'pages/detention/visit',
    unitType: 'KANSOUSUO',
    rulesType: 'kssaiphone',
  },
} as const

export type CentreName = keyof typeof centres
export type Centre = (typeof centres)[CentreName]

/** The older form services, which keep the bookings of detention centres, take a body of JSON. */
export const postToForms = <Result>(endpoint: string, wish: object) =>
  http<Result>(endpoint, wish, {
    method: 'POST',
    header: { 'Content-Type': 'application/json;charset=utf-8' },
  })
