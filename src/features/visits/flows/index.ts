import type { VisitFlow } from './flow'
import { prison, quick } from './prison'

export const flows = { prison, quick } satisfies Record<string, VisitFlow>
export type FlowName = keyof typeof flows
