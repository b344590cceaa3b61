import type { Route } from '@/core/pages'
import type { PhoneFolder } from './folders'

interface Institution {
  unitType: 'JIANYU' | 'JIEDUSUO' | 'KANSOUSUO'
  portal: Route
  menu: Route
  /** What somebody inside is called. */
  inmate: string
}

const prison: Institution = {
  unitType: 'JIANYU',
  portal: 'pages/index/jianyu',
  menu: 'pages/meetingPackage/video_meeting/video_menu',
  inmate: '服刑人员',
}
const rehabilitation: Institution = {
  unitType: 'JIEDUSUO',
  portal: 'pages/index/jiedusuo',
  menu: 'pages/meetingPackage/jiedusuo_meeting/meeting_menu',
  inmate: '学员',
}
const detention: Institution = {
  unitType: 'KANSOUSUO',
  portal: 'pages/index/kansousuo',
  menu: 'pages/meetingPackage/kansousuo_meeting/meeting_menu',
  inmate: '羁押人员',
}

/** The family phone at one kind of unit, or a centre's account for video visits. */
export interface PhoneService extends Institution {
  is: 'prisonPhone' | 'centrePhone' | 'centreVisits'
  /** What its SMS codes are for. */
  codeType: string
  /** Where it has no list of its own, the shared one picks the unit. */
  chooser?: Route
  /** Shows what a unit has to say to a new link. */
  remarkPage?: Route
}

export const services: Record<PhoneFolder, PhoneService> = {
  'pages/aiphone': { ...prison, is: 'prisonPhone', codeType: '1', remarkPage: 'pages/aiphone/relevance' },
  'pages/drugPackage/drug_aiphone': {
    ...rehabilitation,
    is: 'centrePhone',
    codeType: '5',
    remarkPage: 'pages/drugPackage/drug_aiphone/relevance',
  },
  'pages/detention/aiphone': { ...detention, is: 'centrePhone', codeType: '5' },
  'pages/drugPackage/drug_visit': {
    ...rehabilitation,
    is: 'centreVisits',
    codeType: '6',
    chooser: 'pages/drugPackage/drug_visit/selectPrion',
  },
  'pages/detention/visit': {
    ...detention,
    is: 'centreVisits',
    codeType: 'publicNotice',
    chooser: 'pages/detention/visit/selectPrion',
  },
}
