import type { Query } from '@/core/pages'
import type { VisitedUnit } from '@/features/family/units'
import type { TileName } from './useTiles'

export type PortalName = 'prison' | 'rehabilitation' | 'detention' | 'judicialOffice'

export interface Portal {
  title: string
  tiles: readonly TileName[]
  /** Without it the portal has nothing to do with calls and their money. */
  calls?: Calls
}

/** Family phone and video visits at one type of unit. */
export interface Calls {
  unitType: VisitedUnit
  /** The name of the tile that leads to video visits. */
  visits: string
  /** What is said when the linked units cannot be asked for. */
  failure: string
  /** What the page that opens the family phone at a unit is told when it is to open video visits. */
  openingVisits: Query
}

const linkedUnitsFailed = '获取绑定亲情电话单位失败'
const remoteVisit = { title: '开通视讯探视', meetingType: 2, codeType: 6 }

export const portals: Record<PortalName, Portal> = {
  prison: {
    title: '监狱服务',
    tiles: ['remittance', 'phone', 'visits', 'onSite', 'identity', 'letters'],
    calls: {
      unitType: 'JIANYU',
      visits: '视讯电话预约',
      failure: '网络连接失败',
      openingVisits: { title: '开通视讯电话', meetingType: 2, codeType: 2 },
    },
  },
  rehabilitation: {
    title: '戒毒所服务',
    tiles: ['phone', 'visits', 'identity'],
    calls: {
      unitType: 'JIEDUSUO',
      visits: '视讯探视预约',
      failure: linkedUnitsFailed,
      openingVisits: remoteVisit,
    },
  },
  detention: {
    title: '看守所服务',
    tiles: ['phone', 'visits', 'identity'],
    calls: {
      unitType: 'KANSOUSUO',
      visits: '视讯探视预约',
      failure: linkedUnitsFailed,
      openingVisits: remoteVisit,
    },
  },
  judicialOffice: { title: '司法所服务', tiles: ['familyMeeting', 'lawyerMeeting', 'correction'] },
}
