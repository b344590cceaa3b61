import { showing } from '@/ui/screens/showing'
import type { VisitFlow } from './flows/flow'
import type { Menu } from './menu/menu'
import type { RecordKind } from './records/recordKind'

/** The pages of a visit by video, for a `pages.ts`. Most take the record of their kind of visit, loaded with them. */
export const visitPages = {
  menu: showing<Menu>('menu', () => import('./menu/VisitMenuPage.vue')),
  rules: showing<VisitFlow>('flow', () => import('./rules/VisitRulesPage.vue')),
  unit: showing<VisitFlow>('flow', () => import('./unit/UnitStepPage.vue')),
  inmate: showing<VisitFlow>('flow', () => import('./inmate/InmateStepPage.vue')),
  family: showing<VisitFlow>('flow', () => import('./family/FamilyStepPage.vue')),
  time: showing<VisitFlow>('flow', () => import('./time/TimeStepPage.vue')),
  list: showing<RecordKind>('records', () => import('./records/BookingListPage.vue')),
  detail: showing<RecordKind>('records', () => import('./records/BookingDetailPage.vue')),
}
