import type { Route } from '@/core/pages'
import { unitTypes, type VisitedUnit } from '@/features/family/units'
import type { PhoneFolder } from './folders'

/** The family phone at one kind of unit, or a centre's account for video visits. */
export interface PhoneService {
  unitType: VisitedUnit
  portal: Route
  /** The menu of video visits. */
  visits: Route
  /** What somebody inside is called. */
  person: string
  is: 'prisonPhone' | 'centrePhone' | 'centreVisits'
  /** What its SMS codes are for. */
  codeType: string
  /** Where it has no list of its own, the shared one picks the unit. */
  chooser?: Route
  /** Shows what a unit has to say to a new link. */
  remarkPage?: Route
}

const at = (unitType: VisitedUnit) => ({ unitType, ...unitTypes[unitType] })

export const services: Record<PhoneFolder, PhoneService> = {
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
    codeType: '6',
    chooser: 'pages/drugPackage/drug_visit/selectPrion',
  },
  'pages/detention/visit': {
    ...at('KANSOUSUO'),
    is: 'centreVisits',
    codeType: 'publicNotice',
    chooser: 'pages/detention/visit/selectPrion',
  },
}
