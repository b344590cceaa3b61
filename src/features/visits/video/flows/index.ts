import { detention, rehabilitation } from './centres'
import type { VisitFlow } from './flow'
import { prison, quick } from './prison'

export const flows = { prison, quick, rehabilitation, detention } satisfies Record<string, VisitFlow>
export type FlowName = keyof typeof flows
