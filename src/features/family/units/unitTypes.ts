import { entryOf } from '@/core/format'
import type { Route } from '@/core/pages'

interface UnitType {
  /** What somebody inside is called. */
  person: string
  portal?: Route
  /** The family phone, and the page that opens it at a unit. */
  phone?: Route
  phoneOpening?: Route
  /** The menu of video visits, and the rules with which a booking begins. */
  visits?: Route
  visitRules?: Route
}

/** By the names that the server has for them. */
export const unitTypes = {
  JIANYU: {
    person: '服刑人员',
    portal: 'pages/index/jianyu',
    phone: 'pages/aiphone/open_aiphone',
    phoneOpening: 'pages/aiphone/aiphone',
    visits: 'pages/meetingPackage/video_meeting/video_menu',
    visitRules: 'pages/meetingPackage/video_meeting/meeting_know',
  },
  JIEDUSUO: {
    person: '学员',
    portal: 'pages/index/jiedusuo',
    phone: 'pages/drugPackage/drug_aiphone/open_aiphone',
    phoneOpening: 'pages/drugPackage/drug_aiphone/aiphone',
    visits: 'pages/meetingPackage/jiedusuo_meeting/meeting_menu',
    visitRules: 'pages/meetingPackage/jiedusuo_meeting/meeting_know',
  },
  KANSOUSUO: {
    person: '羁押人员',
    portal: 'pages/index/kansousuo',
    phone: 'pages/detention/aiphone/open_aiphone',
    phoneOpening: 'pages/detention/aiphone/aiphone',
    visits: 'pages/meetingPackage/kansousuo_meeting/meeting_menu',
    visitRules: 'pages/meetingPackage/kansousuo_meeting/meeting_know',
  },
  SIFAJU: { person: '司法局人员' },
  SIFASUO: { person: '司法所人员' },
} as const satisfies Record<string, UnitType>

/** Those that can be called and visited by video. */
export type VisitedUnit = 'JIANYU' | 'JIEDUSUO' | 'KANSOUSUO'

/** What is known of the type that a record or a link names. */
export const unitTypeOf = (name?: string) => entryOf<UnitType>(unitTypes, name)
