import type { Route } from '@/core/pages'
import { unitTypes, type VisitedUnit } from '@/features/family/units'
import type { PhoneFolder } from './folders'

/** The family phone at one kind of unit, a centre's account for video visits, or the phone of the ward heads. */
export interface PhoneService {
  unitType: VisitedUnit
  portal: Route
  /** The menu of visits. */
  visits: Route
  /** What somebody inside is called. */
  person: string
  is: 'prisonPhone' | 'centrePhone' | 'centreVisits' | 'wardenPhone'
  /** On the account's page: its title, how the phone is used, and the name of its banners. */
  title: string
  guide: Route
  banners: string
  /** What its SMS codes are for, as the server knows it there. */
  codeType: string | number
  /** Where it has no list of its own, the shared one picks the unit. */
  chooser?: Route
  /** Shows what a unit has to say to a new link. */
  remarkPage?: Route
}

const at = (unitType: VisitedUnit) => ({
  unitType,
  ...unitTypes[unitType],
  title: 'AI视讯亲情电话',
  guide: 'pages/xieyi/family_phone/family_phone' as const,
  banners: unitType === 'JIANYU' ? 'aiPhone' : 'jdaiPhone',
})

/** The folder of its pages. */
export type ServiceFolder = PhoneFolder | 'pages/reception'

export const services: Record<ServiceFolder, PhoneService> = {
  'pages/aiphone': {
    ...at('JIANYU'),
    is: 'prisonPhone',
    codeType: '1',
    remarkPage: 'pages/aiphone/relevance',
  },
  'pages/drugPackage/drug_aiphone': {
    ...at('JIEDUSUO'),
    is: 'centrePhone',
    codeType: '5',
    remarkPage: 'pages/drugPackage/drug_aiphone/relevance',
  },
  'pages/detention/aiphone': { ...at('KANSOUSUO'), is: 'centrePhone', codeType: '5' },
  'pages/drugPackage/drug_visit': {
    ...at('JIEDUSUO'),
    is: 'centreVisits',
    codeType: 6,
    chooser: 'pages/drugPackage/drug_visit/selectPrion',
  },
  'pages/detention/visit': {
    ...at('KANSOUSUO'),
    is: 'centreVisits',
    codeType: 'publicNotice',
    chooser: 'pages/detention/visit/selectPrion',
  },
  'pages/reception': {
    ...at('JIANYU'),
    is: 'wardenPhone',
    portal: 'pages/reception/main_page',
    visits: 'pages/reception/main_page',
    title: '监区长视讯电话',
    guide: 'pages/reception/instruction',
    banners: 'jyzBannerColumn',
    codeType: '1',
    chooser: 'pages/reception/syoufkValidation',
  },
}

export const accountPage = (folder: ServiceFolder): Route =>
  folder === 'pages/reception' ? `${folder}/videoPhone` : `${folder}/open_aiphone`
